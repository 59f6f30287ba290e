/*
 * Fills each officer widget once at the start, partly from the player's own officers, fleet and
 * shop offers and partly from made-up numbers that spread over the widget's states. Afterwards
 * only the figure without a look changes: TurnNobody flips _isNobodyWon and ShowNobody draws it
 * again.
 */
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>Ways to show officers that no screen needs yet, each at work.</summary>
public sealed class OfficerParts : Behaviour, IDataContextProvider
{
    [Stored] BaseListContainer _seats;
    [Stored] BaseListContainer _lines;
    [Stored] BaseListContainer _stats;
    [Stored] BaseListContainer _talents;
    [Stored] OfficerAbilityGroupWidget _crew;
    [Stored] OfficerGachaWidget _recruits;
    [Stored] VisibilityController _popup;
    [Stored] OfficerInfoWidget _popupWords;

    /// <summary>The figure on stages for officers who have no look yet.</summary>
    [Stored] StagePicture _nobody;

    bool _isNobodyWon = true;

    protected override void OnStarted()
    {
        var officers = OrvexApp.Service<InventoryService>().GetInventory(InventoryId.Officers)!.Items.Select(static item => item.Officer).OrderByDescending(static officer => officer.Level).ToList();
        // Seat 0 stays empty to show that state; seats 1 to 3 take the three officers of highest
        // level, so the inventory must hold at least three. The seat number also serves as the
        // synergy side.
        _seats.ClearAndGenerateContents(this, Enumerable.Range(0, 4).Select(i => new OfficerTileWidgetContext(i == 0 ? null : officers[i - 1], (OfficerTileWidget.SynergySide)i)).ToList());
        // For i = 0, 1, 2 the power is 40, 80, 120 and the fleet index -1, 0, 1.
        _lines.ClearAndGenerateContents(this, officers.Take(3).Select(static (officer, i) => new OfficerIdInfoDataContext
        {
            LocaId = officer.Spec.IdRefs.LocaId, Rarity = officer.Spec.Rarity, OfficerPower = 40 * (i + 1), AssignedFleetIndex = i - 1
        }).ToList());
        // Number and bar both grow with the enum's numeric value, so the three rows differ.
        _stats.ClearAndGenerateContents(this, new[] { CoreStatType.Command, CoreStatType.Science, CoreStatType.Engineering }
            .Select(static stat => new OfficerStatDataContext(stat) { StatNumber = 12 * (int)stat, StatSliderProgress = 0.3f * (int)stat }).ToList());

        // Talents from one that can't be done yet to one at its best.
        var talent = officers.Select(static officer => officer.OfficerAbility).OfType<BuffData>().First().Spec;
        _talents.ClearAndGenerateContents(this,
            new[] { 0, 1, 3, 5 }.Select(rank => new OfficerAbilityDataContext { AbilityData = new BuffData(rank, talent, null), DescriptionButtonActivated = _popup.Show }).ToList());
        _popupWords.Present(this, officers[0]);

        var fleet = OrvexApp.Service<FleetService>().GetAllPlayerFleets().Find(static fleet => fleet.HasShip);
        // Picks the offer with the most roll costs, to fill as many prices as possible. If the
        // category isn't cached or has no offers, the widget is left as it is.
        if (ShopSceneManager.Instance.GetBundlesFromCache(ShopCategory.Gacha)?.MaxBy(static offer => offer.RollCosts.Count) is { } crate)
            _recruits.Present(this, new OfficerGachaContext(crate, [.. crate.RollCosts.Select(static price => price.BundleCost.CurrentCost.Cost)]));
        // Without a fleet that has a ship, the crew is shown with an empty list and no ship.
        _crew.Present(this, new OfficerAbilityGroupContext(fleet?.FleetOfficersWithLockedCrew ?? [], fleet?.Ship));
        ShowNobody();
    }

    /// <summary>Shows the figure as somebody whom the player has won, or hasn't.</summary>
    public void TurnNobody()
    {
        _isNobodyWon = !_isNobodyWon;
        ShowNobody();
    }

    void ShowNobody() => _nobody.Show(AssetDefinition.Find<CharacterDefinition>(0)!.Figure, isLocked: !_isNobodyWon, fromRight: true);
}
