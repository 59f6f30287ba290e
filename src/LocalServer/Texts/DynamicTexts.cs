using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Texts;

/// <summary>The texts of single pieces of game content: categories with ids, in the query or, when they are many, in the body.</summary>
[Route("GET /gateway/v2/translations/{product}")]
[Route("POST /gateway/v2/translations/{product}")]
internal sealed class DynamicTexts(Platform platform, TextBook texts) : PlatformHandler(platform)
{
    protected override Reply Handle(Call call)
    {
        var container = new TranslationsContainer();
        foreach (var category in texts.Categories.Values)
        {
            var ids = Ids(call, category.Name);
            if (ids.Count == 0)
            {
                continue;
            }

            // A few formats belong to no id; they go along with every reply and the client keeps them.
            var wanted = category.Entries.Where(entry => entry.Id is "" || ids.Contains(entry.Id)).ToList();
            if (wanted.Count > 0)
            {
                container.Sections.Add(TextSections.Make(category, wanted, call.Query("language")));
            }
        }

        return Record(EntityGroup.Types.Type.DynamicTranslations, container).Cached();
    }

    private static HashSet<string> Ids(Call call, string category) => call.Body.Count > 0
        ? call.JsonBody is var json && json[category] is { } ids ? call.Read(_ => ids.AsArray().Select(id => id!.ToString()).ToHashSet()) : []
        : call.Query(category).Split(',', System.StringSplitOptions.RemoveEmptyEntries).ToHashSet();
}
