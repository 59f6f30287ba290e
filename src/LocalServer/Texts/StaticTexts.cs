using System.Linq;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Texts;

/// <summary>Whole categories, their names joined by commas.</summary>
[Route("GET /gateway/v2/translations/{product}/{categories}")]
internal sealed class StaticTexts(Platform platform, TextBook texts) : PlatformHandler(platform)
{
    protected override Reply Handle(Call call)
    {
        var container = new TranslationsContainer();
        foreach (var name in call.Path["categories"].Split(',').Distinct())
        {
            if (texts.Categories.TryGetValue(name, out var category) && category.Entries.Count > 0)
            {
                container.Sections.Add(TextSections.Make(category, category.Entries, call.Query("language")));
            }
        }

        return Record(EntityGroup.Types.Type.StaticTranslations, container).Cached();
    }
}
