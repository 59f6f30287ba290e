/*
 * Builds a searchable list of officers, ranks and hulls when the panel is enabled, and copies the
 * text of a pressed line to the clipboard. OnEnabled gathers the lines from SpecService and calls
 * Find with the last search, which so outlasts switching the panel off and on. Find filters the
 * gathered lines without reading the specs again.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>Officers and ships by name and number, as the server's commands want them. A press copies the line.</summary>
public sealed class NamesPanel : Behaviour, IInspectorLines
{
    [Stored] SmartScroller _names;
    [Stored] OfficersLocaleSettings _texts;

    List<InspectorLine> _all = [];
    string _wanted = "";

    protected override void OnEnabled()
    {
        // Must come first, as officer and rank names are empty before it.
        OfficersCheatLocaleUtilities.Initialize(_texts);
        var specs = OrvexApp.Service<SpecService>();
        var officers = specs.GetOfficerSpecs(respectValidFrom: false);
        // Max throws on an empty sequence, hence the 0. With at most 5 ranks the list runs from 0
        // to 4.
        var ranks = officers.Count == 0 ? 0 : officers.Max(static officer => officer.Ranks.Count);
        // The officers are made just to be named. Each takes the Id of its spec, since names are
        // cached by Id and officers with the same one would share a name.
        _all =
        [
            .. officers.Select(static spec => OfficersCheatLocaleUtilities.GetOfficerName(new Officer(spec, 1, 0, default) { Id = spec.Id })).Order().Select(static name => Line(name, "officer")),
            .. Enumerable.Range(0, ranks).Select(static rank => Line($"{rank}  {OfficersCheatLocaleUtilities.GetOfficerRankName(rank)}", "rank")),
            .. specs.GetHulls([.. specs.HullIds]).OfType<HullSpec>().OrderBy(static hull => hull.Id).Select(static hull => Line(ChallengeCheatLocaleUtilities.GetHullName(hull), "ship"))
        ];
        Find(_wanted);
    }

    public void Find(string wanted)
    {
        _wanted = wanted;
        _names.ClearAndGenerateContents(this, _all.FindAll(line => line.Text.Contains(wanted, StringComparison.OrdinalIgnoreCase)));
    }

    public void Press(InspectorLine line) => Copy(line);

    public void Copy(InspectorLine line) => Clipboard.Text = line.Text;

    static InspectorLine Line(string name, string kind) => new(name, name, kind, 0, isLeaf: true);
}
