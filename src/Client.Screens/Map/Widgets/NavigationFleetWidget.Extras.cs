/*
 * Handles the parts of a fleet's label that need their own bindings or listeners. BindExtras
 * starts them when a fleet is bound, ShowExtras redraws most of them with the label's data, and
 * ReleaseExtras ends them. The count of auto buffs takes another path: OnBuffsUpdated stores it
 * and calls UpdateData, which draws it through ShowAutoBuffs. _followsAutoBuffs and _hailedFleet
 * record which listeners were added, so that release removes just those.
 */
using System;

namespace Vantro.Orvex.Navigation;

/// <summary>What only some fleets show: the health of armada targets, effects of the hull, earned abilities, greetings and who fights for a territory.</summary>
public partial class NavigationFleetWidget
{
    /// <summary>Only armada targets have these.</summary>
    [Stored] StatGroupWidget _healthBars;
    [Stored] SceneObject _healthContainer;
    [Stored] Image _healthBarBG;

    [Stored] TextLocalizer _autoBuffsStatusGlyph;
    [Stored] Transform _hailingFrequencyShipWidgetParent;
    [Stored] AbilityCounterProgressConfig[] _abilityCounterProgressbarConfigs = [];

    /// <summary>Shows while its alliance fights for the territory.</summary>
    [Stored] Image _scoringIcon;
    [Stored] Color _scoringPlayerAlliance = Color.White;
    [Stored] Color _scoringOtherAlliance = Color.White;

    readonly LocaleTextContext _autoBuffSingleTextContext = new("auto_buff_single_active_icon", "fleet_icons");
    readonly LocaleTextContext _autoBuffMultipleTextContext = new("auto_buff_multiple_active_icon", "fleet_icons");

    /// <summary>
    /// The count last read, which OnBuffsUpdated compares with the new one and ShowAutoBuffs draws.
    /// </summary>
    int _autoBuffsCount;
    bool _followsAutoBuffs;
    /// <summary>
    /// The ID the greeting listener was added under, or null when there is none. Release uses it
    /// instead of asking the context again.
    /// </summary>
    long? _hailedFleet;
    HailingFrequencyShipWidget? _hailingFrequencyShipWidget;

    bool CanShowAutoBuffs => Context is { IsLocalPlayer: true, Hull: { } hull } && Buffs.SupportsAutoBuffs(hull.Id);
    bool CanShowHailingFrequency => Context?.FleetType == DeployedFleetType.Player;

    void BindExtras()
    {
        _healthContainer.SetActive(Context.IsArmadaAttackable);
        if (Context.IsArmadaAttackable)
            ShowHealth(_healthBars);

        // The answer is kept, not asked again on release: it depends on the context's hull, and a
        // different answer then would leave the handler on the event.
        _followsAutoBuffs = CanShowAutoBuffs;
        if (_followsAutoBuffs)
        {
            BuffEvents.GlobalBuffsUpdatedEvent += OnBuffsUpdated;
            // Read at once, since the event only reports later changes and the first drawing needs
            // a number.
            _autoBuffsCount = Buffs.GetActiveAutoBuffsCount(Context.Hull?.Id ?? 0);
        }

        if (!CanShowHailingFrequency)
            return;

        _hailedFleet = Context.ID;
        Hails.AddHailingFrequencyReceivedListener(Context.ID, OnHailingFrequencySent);
    }

    /// <summary>The bar is drawn by itself: it follows the health, not what else the label shows.</summary>
    void ShowHealth(StatGroupWidget bars)
    {
        bars.BindDataContext(null, Context);
        // Inactive parts are refreshed too, so a bar that is hidden now has the right health when
        // it is switched on.
        foreach (var part in bars.GetComponentsInChildren<IRefreshHandler>(includeInactive: true))
            part.RefreshAppearance();
    }

    void ReleaseExtras()
    {
        if (_followsAutoBuffs)
        {
            BuffEvents.GlobalBuffsUpdatedEvent -= OnBuffsUpdated;
        }

        if (_hailedFleet is { } fleet)
            Hails.RemoveHailingFrequencyReceivedListener(fleet, OnHailingFrequencySent);
        (_followsAutoBuffs, _autoBuffsCount, _hailedFleet) = (false, 0, null);
        ReleaseHailingFrequencyShipWidget();
        _healthBars.ReleaseDataContext();
    }

    void ShowExtras()
    {
        // The health shows for armada targets only, and not while they are battling.
        _healthContainer.SetActive(Context.IsArmadaAttackable && Context.CurrentState != DeployedFleetState.Battling);
        // Anything that is no armada target yields null here and gets the uncommon background, as
        // does a target without a hull or of a rarity not listed.
        _healthBarBG.Sprite = (Context.IsArmadaAttackable ? Context.Hull?.Rarity : null) switch
        {
            Rarity.Rare => _sharedSettings.RareHealthBarBg,
            Rarity.Epic => _sharedSettings.EpicHealthBarBg,
            _ => _sharedSettings.UncommonHealthBarBg
        };
        _scoringIcon.SceneObject.SetActive(IsShipScoring());
        // The player's own fleet gets the alliance's colour even if its alliance profile is
        // missing.
        _scoringIcon.Color = Context.IsLocalPlayer || Context.AllianceProfile?.OwnAlliance == true ? _scoringPlayerAlliance : _scoringOtherAlliance;

        foreach (var counter in _abilityCounterProgressbarConfigs)
            ShowCounter(counter);
    }

    void ShowAutoBuffs()
    {
        _autoBuffsStatusGlyph.SceneObject.SetActive(_followsAutoBuffs && _autoBuffsCount > 0);
        // The text takes the number of buffs beyond the first: three active ones give 2. With one
        // active the single text is used, and with none the glyph is hidden, so 0 and -1 are not
        // shown.
        _autoBuffMultipleTextContext.TextParameters = [_autoBuffsCount - 1];
        if (_autoBuffsCount > 0)
            _autoBuffsStatusGlyph.SetContext(_autoBuffsCount == 1 ? _autoBuffSingleTextContext : _autoBuffMultipleTextContext);
    }

    bool IsShipScoring()
    {
        var territories = TerritoryCaptureManager.Instance;
        // Needs a player's fleet with a real alliance (Id 0 counts as none), a system within a
        // territory, and a running takeover that the alliance takes part in. The "is var" part is
        // no test; it only names the ID for the calls after it.
        return Context is { FleetType: DeployedFleetType.Player, AllianceProfile: { Id: not 0 } alliance } && territories.IsActiveSystemInTerritory
            && territories.ActiveSystemTerritoryId is var territory && territories.HaveTerritoryTakeoverData(territory) && territories.IsTerritoryTakeoverActive(territory)
            && territories.IsAllianceParticaptingInTakeover(territory, alliance.Id);
    }

    /// <summary>Others' fleets show at most that they are ready.</summary>
    void ShowCounter(AbilityCounterProgressConfig counter)
    {
        var progress = counter.ProgressBarWidget.Context;
        // The player's own fleet shows real progress, which the manager writes into the variable
        // by reference. Another's fleet shows only if the config allows it and the ability has
        // enough points. Without a hull the comparison with true fails and the counter is hidden.
        var isShown = Context.Hull?.ActivatedAbilitiesIds.Contains(counter.AbilityId) == true && (Context.IsLocalPlayer
            ? ActivatedAbilityManager.Instance.TryGetAbilityCounterNormalizedProgressData(Context.ID, Context, counter.AbilityId, ref progress)
            : counter.ShowCompletedPointsProgressToOtherPlayers && ActivatedAbilityManager.Instance.HaveEnoughCounterForAbility(Context, Context.ID, counter.AbilityId));
        counter.ProgressBarWidget.SceneObject.SetActive(isShown);
        if (!isShown)
            return;

        // Another's bar is drawn full, since it shows only once the ability is ready.
        counter.ProgressBarWidget.BindDataContext(null, Context.IsLocalPlayer ? progress : ProgressData.One);
        counter.ProgressBarWidget.RefreshAppearance();
    }

    /// <summary>A boost that was ended before its time tells only this.</summary>
    void OnBuffsUpdated()
    {
        var count = Buffs.GetActiveAutoBuffsCount(Context.Hull?.Id ?? 0);
        // The event is not about this fleet alone, so an unchanged count ends here without
        // redrawing the label.
        if (count == _autoBuffsCount)
            return;

        // Must be stored before UpdateData, which draws from this field.
        _autoBuffsCount = count;
        UpdateData();
    }

    /// <summary>Shows one greeting at a time.</summary>
    void OnHailingFrequencySent(Cosmetic cosmetic)
    {
        // A greeting that arrives while another shows is dropped, not queued.
        if (_hailingFrequencyShipWidget != null)
            return;

        _hailingFrequencyShipWidget = Hails.HailingFrequenciesPool.GetHailingFrequencyShipWidget(_hailingFrequencyShipWidgetParent);
        if (_hailingFrequencyShipWidget == null)
            return;

        // Asks for the last place among the siblings while the greeting shows.
        Transform.SiblingIndex = int.MaxValue;
        _hailingFrequencyShipWidget.OnAnimationEnded += ReleaseHailingFrequencyShipWidget;
        _hailingFrequencyShipWidget.SceneObject.SetActive(true);
        _hailingFrequencyShipWidget.BindDataContext(null, cosmetic);
    }

    /// <summary>
    /// Runs when the animation ends and again when the label lets go of its fleet; the null check
    /// makes the second call do nothing. The handler is removed before the widget returns to the
    /// pool, or its next use would call back into this label.
    /// </summary>
    void ReleaseHailingFrequencyShipWidget()
    {
        if (_hailingFrequencyShipWidget != null)
        {
            _hailingFrequencyShipWidget.OnAnimationEnded -= ReleaseHailingFrequencyShipWidget;
            _hailingFrequencyShipWidget.ReleaseDataContext();
            Hails.HailingFrequenciesPool.Release(_hailingFrequencyShipWidget);
        }

        _hailingFrequencyShipWidget = null;
    }

    [Serializable]
    public class AbilityCounterProgressConfig
    {
        [Stored] public long AbilityId;
        [Stored] public ProgressBarWidget ProgressBarWidget = null!;
        [Stored] public bool ShowCompletedPointsProgressToOtherPlayers;
    }
}
