/*
 * Shows one battle report as a row of the inbox. Binding sets what depends on the battle itself:
 * time, type icon, result, animator flags, enemy ship and names. SetWidgetData sets what can
 * change later, which is the new state and the chests. Events then keep the row current: a
 * report's changed state, a changed inventory and updated user profiles, the last of which only
 * renew the names.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Inbox;

/// <summary>A battle in the inbox: who fought whom, who began, how it ended, and what is still to be opened.</summary>
public class BattleReportRowWidget : Widget<IBattleResultHeader>
{
    static readonly int StateHash = NameHash.Of("State");
    static readonly int ShowsShipHash = NameHash.Of("ShowsShip");
    static readonly int ChestOpenedHash = NameHash.Of("ChestOpened");
    static readonly int ChestMtaOpenedHash = NameHash.Of("ChestMtaOpened");

    [Stored] TextLocalizer _playerName;
    [Stored] TextLocalizer _enemyName;
    [Stored] TextLocalizer _enemyLevel;

    /// <summary>How many of the armada's ships have come through.</summary>
    [Stored] TextLocalizer _armadaShips;
    [Stored] TimerWidget _timerWidget;
    [Stored] BattleReportTypeIconWidget _battleReportTypeIconWidget;
    [Stored] ImageResourceLoader _enemyShip;
    [Stored] BattleResultWidget _battleResultWidget;
    [Stored] Image _chestImage;
    [Stored] Image _chestMtaImage;
    [Stored] Animator _animator;
    [Stored] BattleLogLocaleSettings _localeSettings;

    /// <summary>Names one of the player's fleets by its place.</summary>
    [Stored] LocaleTextContext _fleetContext = new("fleet_common_name_{0}_long", "fleet_names");
    [Stored] LocaleTextContext _stationContext = new("inbox_own_station", "inbox");

    // An alliance's station, seen by those who attack it and by those who live there.
    [Stored] LocaleTextContext _assaultContext = new("inbox_assault", "inbox");
    /// <summary>
    /// The assault text is used when the player began the battle, this one when the player's side
    /// was attacked.
    /// </summary>
    [Stored] LocaleTextContext _starbaseContext = new("inbox_alliance_station", "inbox");

    AnimatorParameterInfo _attackerParam;
    AnimatorParameterInfo _isShowLevelParam;
    AnimatorParameterInfo _isASBBattleParameterInfo;
    AnimatorParameterInfo _isASBIncomingParameterInfo;
    AnimatorParameterInfo _isCuttingBeamParameterInfo;

    /// <summary>
    /// The parameter infos need the stored animator, so they are made here, before OnDidBindContext
    /// uses them.
    /// </summary>
    protected override void OnCreated()
    {
        _attackerParam = new AnimatorParameterInfo(_animator, "IsLocalAttacker", true);
        _isShowLevelParam = new AnimatorParameterInfo(_animator, "IsShowLevel");
        _isASBBattleParameterInfo = new AnimatorParameterInfo(_animator, "IsASBBattle");
        _isASBIncomingParameterInfo = new AnimatorParameterInfo(_animator, "IsASBIncoming");
        _isCuttingBeamParameterInfo = new AnimatorParameterInfo(_animator, "IsCuttingBeam");
        BattleResultEvents.NewStateChangedEvent += NewStateChangedEventHandler;
        InventoryEvents.InventoryChangedEvent += InventoryChangedEventHandler;
    }

    protected override void OnDidBindContext()
    {
        var isOfAllianceStation = m_context.BattleType == BattleType.ARMADA_ASB;
        _timerWidget.BindDataContext(null, m_context.BattleTimeContext);
        _battleReportTypeIconWidget.BindDataContext(null, m_context);
        _battleResultWidget.BindDataContext(null, m_context.BattleResultType);

        _animator.SetParameter(_attackerParam, m_context.IsPlayerInitiator);
        _animator.SetParameter(_isShowLevelParam, m_context.BattleType != BattleType.NPC_INSTANTIATED);
        _animator.SetParameter(_isASBBattleParameterInfo, isOfAllianceStation);
        // Incoming means that an alliance station was fought over and the player didn't begin it;
        // both flags are needed, as the first alone doesn't tell the sides apart.
        _animator.SetParameter(_isASBIncomingParameterInfo, isOfAllianceStation && !m_context.IsPlayerInitiator);
        _animator.SetParameter(_isCuttingBeamParameterInfo, m_context.BattleType is BattleType.PVP_CUTTING_BEAM or BattleType.PVE_CUTTING_BEAM);
        // A hull id of 0 stands for no ship and passes null on. What ShowHull returns tells the
        // animator whether to make room for a ship.
        _animator.SetBool(ShowsShipHash, _enemyShip.ShowHull(m_context.EnemyShipHullId is not 0 and var hull ? SpecManager.Instance.GetHull(hull) : null));
        ShowNames();
        // Hidden without armada data and for a single ship. With 3 sent and 2 left, the label is
        // shown and gets 2 and 3, in that order.
        _armadaShips.SetShown(m_context.ArmadaShips is { Sent: > 1 });
        _armadaShips.SetTextParameters(m_context.ArmadaShips?.Left, m_context.ArmadaShips?.Sent);
        // Profiles can arrive after the row is bound, so the names and the level are worked out
        // again when they do.
        Hear(ref UserProfileEvents.OnUserProfileUpdatedEvent, OnProfilesUpdated);
    }

    protected override void OnAboutToReleaseContext()
    {
        _timerWidget.ReleaseDataContext();
        _battleReportTypeIconWidget.ReleaseDataContext();
        _battleResultWidget.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        // 0 is a report that has been read, whatever its outcome. For a new one, 4 is a partial
        // win, 2 a win and 3 anything else. The partial win is asked first, so a report that is
        // both partial and won gets 4.
        _animator.SetInteger(StateHash, !m_context.IsNew ? 0 : m_context.IsPartialWin ? 4 : m_context.IsPlayerWinner ? 2 : 3);
        SetChestImage(_chestImage, m_context.HasReward, m_context.UserChestId, ChestOpenedHash);
        SetChestImage(_chestMtaImage, m_context.HasMtaReward, m_context.UserChestMtaId, ChestMtaOpenedHash);
    }

    /// <summary>
    /// Called on binding and again for each profile update, so it must depend on nothing but the
    /// bound context.
    /// </summary>
    void ShowNames()
    {
        var isOfAllianceStation = m_context.BattleType == BattleType.ARMADA_ASB;
        _playerName.SetContext(GetPlayerName(isOfAllianceStation));
        _enemyName.SetContext(GetEnemyName(isOfAllianceStation));
        // The level counts as 0, which hides the label, for battles of type NPC_INSTANTIATED,
        // without an enemy profile, or when that profile hides its information. Otherwise a level
        // of 12 is shown as it is.
        var level = m_context.BattleType == BattleType.NPC_INSTANTIATED || m_context.EnemyUserProfile is not { HasHiddenInformation: false } enemy ? 0 : enemy.Level;
        _enemyLevel.SetShown(level > 0);
        _enemyLevel.SetTextParameters(level);
    }

    /// <summary>Names an armada by its leader, a fleet by its place, everybody else by name.</summary>
    LocaleTextContext GetPlayerName(bool isOfAllianceStation)
    {
        // The order matters: the alliance station comes before the armada's leader, the leader
        // before the player's own station, and the station before the fleet. An armada against an
        // alliance station is therefore named by the side the player was on, not by its leader.
        if (isOfAllianceStation)
            return m_context.IsPlayerInitiator ? _assaultContext : _starbaseContext;
        if (m_context.PlayerArmadaOwnerUserProfile is { } owner)
            return _localeSettings.NameOf(owner);
        if (m_context.IsPlayerStarbase)
            return _stationContext;
        // The fleet's index goes into the name's identifier, so index 2 asks for
        // fleet_common_name_2_long. A fleet that isn't found, or has index -1, falls back to the
        // player's own name. The parameters go on a new context, not on the stored one.
        return LocalPlayer.FindFleet(m_context.PlayerFleetId) is { Index: not -1 } fleet
            ? new LocaleTextContext(_fleetContext) { IdentifierParameters = [fleet.Index] }
            : _localeSettings.NameOf(m_context.PlayerUserProfile);
    }

    /// <summary>
    /// Only an attacker of an alliance station sees the alliance's name, and only if it isn't
    /// empty. Defenders, and attackers without such a name, see the enemy's profile name.
    /// </summary>
    LocaleTextContext GetEnemyName(bool isOfAllianceStation) =>
        isOfAllianceStation && m_context is { IsPlayerInitiator: true, EnemyAllianceProfile.Name: { Length: > 0 } name }
            ? BattleLogLocaleSettings.Plain(name)
            : _localeSettings.NameOf(m_context.EnemyUserProfile);

    /// <summary>Open once it has left the player's things.</summary>
    void SetChestImage(Image? chestImage, bool hasReward, long id, int animationHash)
    {
        if (chestImage == null)
            return;
        // Without a reward the image is switched off and the animator's flag is left as it was, as
        // nothing shows it. Otherwise a chest id that the inventory no longer knows counts as
        // opened.
        chestImage.Enabled = hasReward;
        if (hasReward)
            _animator.SetBool(animationHash, InventoryManager.Instance.GetChestItemByID(id) == null);
    }

    /// <summary>
    /// The event tells of any report, so a row reacts only when it holds that very object. The type
    /// icon picks its colour while binding, and so has to be bound again.
    /// </summary>
    void NewStateChangedEventHandler(IBattleResultHeader header)
    {
        if (!ReferenceEquals(header, m_context))
            return;
        _battleReportTypeIconWidget.BindDataContext(null, header);
        RefreshAppearance();
    }

    void OnProfilesUpdated(IReadOnlyList<UserProfile> profiles) => ShowNames();

    /// <summary>
    /// Opening a chest changes the inventory and not the report, so the chests are looked up again
    /// after any change; the lists themselves aren't examined.
    /// </summary>
    void InventoryChangedEventHandler(List<InventoryItem> created, List<InventoryItem> dismissed, List<InventoryItem> updated) => RefreshAppearance();
}
