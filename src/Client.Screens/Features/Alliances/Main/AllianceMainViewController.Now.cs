using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Alliances;

// What goes on at the moment: a card for each, and none for what isn't there.
public partial class AllianceMainViewController
{
    static readonly int IsDefending = NameHash.Of("IsDefending");

    [Stored] SceneObject _allianceStarbaseSystem;
    [Stored] TextLocalizer _allianceStarbaseSystemText;

    /// <summary>The boost that ends first.</summary>
    [Stored] ConsumableSlotWidget _consumableSlotWidget;

    /// <summary>The next fight for a territory where the alliance has an emissary.</summary>
    [Stored] TerritoryTakeoverStatusWidget _territoryTakeoverWidget;

    /// <summary>The armada that strikes first. One against the alliance goes before its own.</summary>
    [Stored] Animator _armadaAlert;
    [Stored] TextLocalizer _armadaAlertText;
    [Stored] TimerWidget _armadaAlertTimer;

    /// <summary>What the other alliances think of the player.</summary>
    [Stored] SceneObject _allianceReputation;
    [Stored] TextLocalizer _allianceReputationLevel;
    [Stored] TextLocalizer _currentAllianceReputation;
    [Stored] SimpleProgressBarWidget _reputationProgressBar;

    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;

    void ListenToNews()
    {
        Hear(ref TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent, OnTakeoverUpdated);
        Hear(ref TerritoryCaptureEvents.AllianceTerritorySlotsUpdatedEvent, OnSlotsUpdated);
        Hear(ref TerritoryCaptureEvents.TerritoriesRetrievedEvent, ShowNextFight);
        Hear(ref ConsumableEvents.ConsumablesUpdatedEvent, ShowBoost);
        Hear(ref ConsumableEvents.ConsumableExpiredEvent, OnConsumableExpired);
        Hear(ref BuffEvents.BuffActivatedEvent, OnBuffActivated);
        Hear(ref ArmadaEvents.AllianceAttackingArmadasUpdatedEvent, ShowArmada);
        Hear(ref ArmadaEvents.AllianceDefendingArmadasUpdatedEvent, ShowArmada);
        Hear(ref AllianceStation.StationUpdatedEvent, ShowStation);
    }

    void OnTakeoverUpdated(TerritoryTakeover takeover) => ShowNextFight();
    void OnSlotsUpdated(AllianceTerritorySlots slots) => ShowNextFight();
    void OnConsumableExpired(long id) => ShowBoost();

    void OnBuffActivated(BuffData buff)
    {
        if (buff.ExpiresAt.HasValue)
            ShowBoost();
    }

    /// <summary>Only members see it. What isn't known yet comes by itself.</summary>
    void ShowNow()
    {
        if (!IsSelfAlliance)
            return;

        ShowStation();
        if (!Territories.TryGetAllianceTerritorySlots(out _))
            Territories.RequestAllianceTerritorySlots();
        ShowNextFight();
        ShowBoost();
        ShowArmada();
        ShowReputation();
    }

    void ForgetNow()
    {
        _consumableSlotWidget.ReleaseDataContext();
        _territoryTakeoverWidget.ReleaseDataContext();
        _armadaAlertTimer.ReleaseDataContext();
        _reputationProgressBar.ReleaseDataContext();
    }

    void ShowStation()
    {
        if (!IsSelfAlliance)
            return;

        var node = GalaxyNode.InvalidNode;
        var stands = AllianceStation.GetStarbaseAddress() is { System: > 0 } address && GameWorldManager.Instance.TryGetGalaxyNode(address, out node);
        _allianceStarbaseSystem.SetActive(stands);
        if (stands)
            _allianceStarbaseSystemText.SetContext(SystemWords.StarAndLevelOf(node));
    }

    void ShowNextFight()
    {
        Territory? territory = null;
        var isFought = IsSelfAlliance && LocalPlayer.IsAtHome && Territories.TryGetAllianceTerritorySlots(out var slots)
            && Territories.TryGetAllianceNextTerritoryInTakeover(slots, out territory);
        _territoryTakeoverWidget.SceneObject.SetActive(isFought);
        if (!isFought)
            return;
        _territoryTakeoverWidget.BindDataContext(this, new TerritoryContext(territory));
        _territoryTakeoverWidget.RefreshAppearance();
    }

    void ShowBoost()
    {
        var boost = IsSelfAlliance ? ConsumableManager.Instance.GetNextExpiringConsumableSlotContext(EntityType.Alliance) : null;
        _consumableSlotWidget.SceneObject.SetActive(boost != null);
        if (boost == null)
            return;
        _consumableSlotWidget.BindDataContext(this, boost);
        _consumableSlotWidget.RefreshAppearance();
    }

    void ShowArmada()
    {
        var threat = First(ArmadaManager.Instance.GetAllianceDefendingArmadas());
        var armada = IsSelfAlliance ? threat ?? First(ArmadaManager.Instance.GetAllianceAttackingArmadas()) : null;
        _armadaAlert.SceneObject.SetActive(armada != null);
        if (armada == null)
            return;
        _armadaAlert.SetBoolSafe(IsDefending, threat != null);
        _armadaAlertText.SetIdentifierParams(threat != null ? 1 : 0);
        _armadaAlertTimer.Present(this, armada.TimerDataContext);

        static ArmadaAttack? First(IEnumerable<ArmadaAttack> armadas) =>
            armadas.Where(static armada => armada.AttacksAt?.ToDateTime() > DateTimeUtils.UtcNow).MinBy(static armada => armada.AttacksAt.Seconds);
    }

    void ShowReputation()
    {
        m_context.UpdateReputationData();
        var isKnown = m_context.FactionData is { CurrentTierSpec: not null };
        _allianceReputation.SetActive(isKnown);
        if (!isKnown)
            return;

        var (faction, rank) = (m_context.FactionData!, new LocaleTextContext(Manager.Texts.AllianceFactionRankContext) { OverrideBaseIdentifier = true });
        rank.IdentifierParameters = [faction.CurrentTierSpec!.IdRefs.LocaId];
        _allianceReputationLevel.SetTextParameters(LocaleUtilities.Localize(rank, false, false));
        var progress = faction.CurrentTierProgress;
        // Above the last rank points go on, but lead nowhere.
        _currentAllianceReputation.SetTextParameters(Math.Min(progress.CurrentValue, progress.MaxValue), progress.MaxValue);
        _reputationProgressBar.BindDataContext(this, (object)faction.CurrentTierProgress);
        _reputationProgressBar.RefreshAppearance();
    }
}
