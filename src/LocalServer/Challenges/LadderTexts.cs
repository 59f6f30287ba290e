using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Texts;

namespace Orvex.LocalServer.Challenges;

/// <summary>The mission of a ladder is called after it.</summary>
internal sealed class LadderTexts(StaticTables tables) : IComposedTexts
{
    public IEnumerable<(string Category, TextEntry Text)> Compose(IReadOnlyDictionary<string, List<TextEntry>> written) => !written.TryGetValue("challenges", out var texts) ? [] :
        [.. from ladder in tables.Get<StaticSyncChallengeLaddersSpecsResponse>().ChallengeLaddersSpecs.Values
            let id = LadderMissions.IdOf(ladder.Id).ToString(CultureInfo.InvariantCulture)
            let name = texts.First(text => text.Key == $"ladder_{ladder.IdRefs.LocaId}")
            from key in new[] { $"title_{id}", $"narrative_{id}" }
            select (IContentTexts.Category, name with { Key = key, Id = id })];
}
