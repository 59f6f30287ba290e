using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.TextSuggestion;

/// <summary>Knows all stars by the names that the player reads.</summary>
public class SystemNameSuggester : TextSuggester
{
    List<GalaxyNode> _nodes = [];

    protected override bool IgnoreCase => true;

    /// <summary>Null when no star has this name.</summary>
    public GalaxyNode? Find(string name)
    {
        var index = _allPossibleWords.FindIndex(word => string.Equals(word, name, StringComparison.OrdinalIgnoreCase));
        return index < 0 ? null : _nodes[index];
    }

    protected override void GatherAllPossibleWords(Action onCompleted)
    {
        var galaxy = GameWorldManager.Instance.Galaxy;
        var stars = Enumerable.Range(0, galaxy.NodesCount).Select(galaxy.GetGalaxyNodeWithIndex).Select(static node => (Node: node, Name: NameOf(node)))
            .OrderBy(static star => star.Name, StringComparer.CurrentCultureIgnoreCase).ToList();
        (_allPossibleWords, _nodes) = (stars.ConvertAll(static star => star.Name), stars.ConvertAll(static star => star.Node));
        onCompleted();
    }

    static string NameOf(GalaxyNode node) =>
        LocaleUtilities.Localize(new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [node.TranslationId] }, false, false);
}
