/*
 * Publishes one script function in three forms, each of which reorders its arguments for
 * Social::DirectShare. The forms without a callback leave the result to Social's default report.
 */
#include "sharing/OmniApi.h"

#include "facade/FacadeRecords.h"
#include "sharing/Social.h"

namespace quillo {

// Other modules pass the title before the text.
void SocialOmniApi::Describe(engine::Type<SocialOmniApi>& type) {
    using Target = OmniApiSocialPlatform;
    using text = std::string;
    type.FullName("Quillo.Product.SocialOmniApi");
    type.Method("DirectShare", [](Target platform, text title, text content, text imagePath) {
        Social::DirectShare(Social::Platform(platform), content, imagePath, title, "");
    });
    type.Method("DirectShare", [](Target platform, text title, text content, text imagePath, text url) {
        Social::DirectShare(Social::Platform(platform), content, imagePath, title, url);
    });
    type.Method("DirectShare", [](Target platform, text title, text content, text imagePath, text url,
                                  std::function<void(Target, int, text)> shareCallback) {
        // This wrapper is a non-empty function even if shareCallback is null, so Social does not
        // put its default in place. Whoever passes null therefore gets no alert on failure.
        auto answer = [shareCallback](Social::Platform shared, int stCode, text errorMsg) {
            if (shareCallback) shareCallback(Target(shared), stCode, errorMsg);
        };
        Social::DirectShare(Social::Platform(platform), content, imagePath, title, url, answer);
    });
}

}  // namespace quillo
