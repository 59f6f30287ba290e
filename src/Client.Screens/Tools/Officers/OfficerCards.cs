/*
 * Groups the player's officers by synergy id and leads through the groups. Turn fills the cards
 * with the current group and the tiles with the one after it, then shows the first officer. A
 * selection in either list goes through Choose to Show, which fills the details, traits and total
 * level. Rise, Promote and Learn act on the officer that the details hold at that moment.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.Orvex.AwayTeams;

namespace Vantro.Client.Tools;

/// <summary>All that the game can show of an officer, a group at a time. A click on a card or a tile shows the officer in full; the buttons do what they say.</summary>
public sealed class OfficerCards : Behaviour, IDataContextProvider
{
    [Stored] SelectableList _cards;
    [Stored] SelectableList _tiles;
    [Stored] OfficerWidget _details;
    [Stored] BaseListContainer _traits;
    [Stored] TotalOfficerLevelWidget _total;

    readonly TotalOfficerLevelContext _levels = new();
    List<IGrouping<long, Officer>> _groups = [];
    int _group;

    protected override void OnStarted()
    {
        // GroupBy keeps the order of its input, so sorting by level first puts the highest officer
        // at the head of each group, where Turn picks it.
        _groups = OrvexApp.Service<InventoryService>().GetInventory(InventoryId.Officers)!.Items.Select(static item => item.Officer)
            .OrderByDescending(static officer => officer.Level).GroupBy(static officer => officer.Spec.SynergyId)
                .OrderByDescending(static group => group.Max(static officer => officer.Level)).ToList();
        _cards.SelectedElementChangedEvent += Choose;
        _tiles.SelectedElementChangedEvent += Choose;
        Turn(0);
    }

    /// <param name="by">1 or -1.</param>
    public void Turn(int by)
    {
        // Adding the count keeps the index from going negative: with 4 groups, -1 from group 0
        // gives (0 - 1 + 4) % 4 = 3. There must be at least one group.
        _group = (_group + by + _groups.Count) % _groups.Count;
        _cards.ClearAndGenerateContents(this, _groups[_group].ToList());
        _tiles.ClearAndGenerateContents(this, _groups[(_group + 1) % _groups.Count].ToList());
        Show(_groups[_group].First());
    }

    public void Rise() => Do(ActionType.Upgrade);
    public void Promote() => Do(ActionType.Promote);
    public void Learn() => Do(ActionType.UpgradeTrait);

    void Do(ActionType action) => OfficerManager.Instance.RequestAction(_details.Context, action, 1, ActionBehaviour.Default, null);

    void Choose(int index, object? officer)
    {
        if (officer is Officer chosen)
            Show(chosen);
    }

    void Show(Officer officer)
    {
        _details.Present(this, officer);
        _traits.ClearAndGenerateContents(this, Enumerable.Range(0, officer.OfficerTraitsSpec?.Count ?? 0).Select(index => new OfficerTraitsDataContext(officer, index)).ToList());
        _levels.UpdateTotalOfficerLevel();
        _total.Present(this, _levels);
    }
}
