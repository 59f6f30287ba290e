using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.HailingFrequencies;

/// <summary>
/// Greetings that fleets send to everybody in their system. The player's own are shown at once. Those of others wait for a moment until their ship
/// comes into view, and are left out while as many are on the map as the server allows, so that a crowd doesn't cover it.
/// </summary>
public partial class HailingFrequenciesManager : MonoSingleton<HailingFrequenciesManager>
{
    const string RecentSentKey = "hailing_frequencies_recent_sent";
    const int OperationsModule = 0;
    const int UsualMinimumLevel = 9;

    /// <summary>Seconds on top of the server's pause, so that it never refuses.</summary>
    const double CooldownExtraTime = 1;

    /// <summary>Seconds in which the label of a ship appears.</summary>
    const double TimeForLabel = 1;

    [Stored] float _hailingFrequencyShowTimeInSeconds = 5;
    [Stored] float _popupAutoHideTimeInSeconds = 5;
    [Stored] float _popupNoItemsMessageCooldownInSeconds = 86400;
    [Stored] int _hailingFrequenciesMaxSpawnPerFrame = 10;
    [Stored] float _receiveShowMaxDelayTimeInSeconds = 30;
    [Stored] GenericLoadAndShowUI _hailingFrequenciesPopup;
    [Stored] HailingFrequenciesPool _hailingFrequenciesPool;

    /// <summary>Explains greetings to who wants to send the first.</summary>
    [Stored] SlideShowDialogContext _hailingFrequenciesInfoDialog;

    readonly Dictionary<long, Action<Cosmetic>> _sentHailingFrequencyEventListeners = new();
    readonly Dictionary<int, DateTime> _docksHailingFrequencyCooldown = new();
    readonly Queue<HailingFrequencySentData> _hailingFrequencySentQueue = new();

    /// <summary>When each greeting on the map ends, the next one first.</summary>
    readonly Queue<DateTime> _activeHailingFrequencies = new();
    readonly List<long> _recentlySentHailingFrequencies = new();

    /// <summary>Fleets that greet now, and until when.</summary>
    readonly Dictionary<long, DateTime> _greeting = new();

    bool _hasHailingFrequencies;

    /// <summary>Whether the player asked where greetings can't be explained.</summary>
    bool _tutorialFromPopup;

    /// <summary>The player wanted to greet with it, and is being told first what greetings are.</summary>
    FleetPlayerData? _fleetToGreet;

    CachedService<HailingFrequenciesService> _service;
    CachedService<InventoryService> _inventory;
    CachedService<SpecService> _specs;

    public float HailingFrequencyShowTimeInSeconds => _hailingFrequencyShowTimeInSeconds;

    /// <summary>Seconds; 0 or less for a popup that stays.</summary>
    public float PopupAutoHideTimeInSeconds => _popupAutoHideTimeInSeconds;
    public HailingFrequenciesPool HailingFrequenciesPool => _hailingFrequenciesPool;
    public bool IsPopupOpen => _hailingFrequenciesPopup.InProgress || _hailingFrequenciesPopup.IsShownOrShowing;
    public bool IsTutorialViewed => _hailingFrequenciesInfoDialog.IsViewed();

    /// <summary>Nobody loses one again.</summary>
    public bool HasHailingFrequencies => _hasHailingFrequencies = _hasHailingFrequencies || GetOwnedHailingFrequencies().Count > 0;
    public int MinimumLevelRequired => _service.Service?.GetHailingFrequenciesConfig()?.MinimumLevelRequired ?? UsualMinimumLevel;
    public bool IsFeatureUnlocked => StarbaseManager.Instance.GetModuleData(OperationsModule)?.CurrentLevel >= MinimumLevelRequired;
    public bool IsSendEnabled => IsFeatureUnlocked && SendAndReceiveEnabled;

    /// <summary>Greetings that the player has got and not looked at.</summary>
    public int HailingFrequenciesPipsAmount => GetAllHailingFrequencies()
        .Count(static item => NewFlagType.InventoryItemCosmetics.IsNew(item.Cosmetic.Id));

    int MaxVisible => _service.Service?.GetHailingFrequenciesConfig()?.Ceiling is > 0 and var ceiling ? ceiling : int.MaxValue;
    static PersistentPrefsManager Prefs => PersistentPrefsManager.Instance;

    protected override void Initialize()
    {
        HailingFrequenciesEvents.SentHailingFrequencyEvent += OnReceived;
        Hub.SectionManager.OnSectionChangeCompleted += OnSectionChanged;
        foreach (var id in Preferences.GetText(RecentSentKey).Split(','))
        {
            if (long.TryParse(id, CultureInfo.InvariantCulture, out var known))
                _recentlySentHailingFrequencies.Add(known);
        }
    }

    protected override void OnLateUpdate()
    {
        if (_hailingFrequencySentQueue.Count == 0 || !_hailingFrequenciesPool.IsReady)
            return;

        var started = 0;
        for (var waiting = _hailingFrequencySentQueue.Count; waiting > 0 && started < _hailingFrequenciesMaxSpawnPerFrame && CountActive() < MaxVisible; waiting--)
        {
            var hail = _hailingFrequencySentQueue.Dequeue();
            if (!IsFresh(hail))
                continue;
            if (Show(hail.FleetId, hail.HailingFrequencyId))
            {
                _activeHailingFrequencies.Enqueue(DateTimeUtils.UtcNow.AddSeconds(_hailingFrequencyShowTimeInSeconds));
                started++;
            }
            else
            {
                // The ship may come into view yet.
                _hailingFrequencySentQueue.Enqueue(hail);
            }
        }
    }

    /// <summary>Whether a fleet is greeting, whose label comes before others then, since the greeting stands above it.</summary>
    public bool IsGreeting(long fleetId) => _greeting.Count > 0 && _greeting.TryGetValue(fleetId, out var end) && DateTimeUtils.UtcNow < end;

    /// <summary>Makes ready what shows greetings above ships.</summary>
    public void Preload() => _hailingFrequenciesPool.Initialize();

    public List<InventoryItem> GetAllHailingFrequencies() => _inventory.Required.GetAllCosmeticsOfType(CosmeticType.HailingFrequency, ownedOnly: false);
    public List<InventoryItem> GetOwnedHailingFrequencies() => _inventory.Required.GetAllCosmeticsOfType(CosmeticType.HailingFrequency, ownedOnly: true);

    public InventoryItem? GetHailingFrequency(long cosmeticId)
    {
        var found = _inventory.Required.GetCosmeticOfType(CosmeticType.HailingFrequency, cosmeticId);
        if (found == null)
            Debug.LogErrorFormat("Failed to find hailing frequency with Id={0}", cosmeticId);
        return found;
    }

    /// <summary>-1 for one that was never sent.</summary>
    public int GetRecentlySentIndexOrder(long cosmeticId) => _recentlySentHailingFrequencies.IndexOf(cosmeticId);

    /// <summary>True in a system, where there is somebody to greet. Whoever has no greetings is told so once a day.</summary>
    /// <param name="tryShowTutorial">The player wants to greet now, and may need an explanation.</param>
    public bool CanSendHailingFrequency(FleetPlayerData fleet, bool tryShowTutorial) =>
        IsSendEnabled && !TutorialManager.IsBlockingInput && fleet is { IsDeployed: true } && fleet.Address.NodeDepth == NodeDepth.SolarSystem
        && (tryShowTutorial && Explain() || HasHailingFrequencies || DateTimeUtils.UtcNow >= PopupNoItemsMessageNextShowTime);

    /// <summary>Seconds until a fleet of this dock may greet again; not above 0 when it may.</summary>
    public double GetHailingFrequencyCooldownForDock(int dryDockId) =>
        _docksHailingFrequencyCooldown.TryGetValue(dryDockId, out var end) ? (end - DateTimeUtils.UtcNow).TotalSeconds : 0;

    /// <summary>Whoever hasn't heard what greetings are hears that first.</summary>
    /// <param name="anchorPoint">The fleet's place on the screen, at which the popup points; null for none.</param>
    public bool TryShowPopup(FleetPlayerData fleet, RectTransform? anchorPoint, bool fromTapAndHold)
    {
        if (fromTapAndHold && !ShowPopupOnTapAndHold || !CanSendHailingFrequency(fleet, false))
            return false;
        if (Explain())
        {
            _fleetToGreet = fleet;
            return false;
        }

        _hailingFrequenciesPopup.LoadAndShowWithContext(new HailingFrequenciesPopupContext(fleet, anchorPoint));
        if (!HasHailingFrequencies)
            PopupNoItemsMessageNextShowTime = DateTimeUtils.UtcNow.AddSeconds(_popupNoItemsMessageCooldownInSeconds);
        return true;
    }

    /// <summary>Tells who holds a ship in the dock why it says nothing. False for one that is out, or when nobody expects it to speak.</summary>
    public bool TryExplainDock(FleetPlayerData fleet)
    {
        if (fleet.IsDeployed || !IsSendEnabled || !ShowPopupOnTapAndHold)
            return false;

        UIManager.Instance.ShowTransientBox("hail_in_dock", "hailing_frequencies");
        return true;
    }

    public void SendHailingFrequency(FleetPlayerData? fleet, Cosmetic? hail)
    {
        if (fleet == null || hail == null || !CanSendHailingFrequency(fleet, true))
            return;

        _service.Required.SendHailingFrequency(fleet.ID, hail.Id);
        Announce(fleet.ID);
        Show(fleet.ID, hail.Id);
        Rest(fleet.DrydockID, DateTimeUtils.UtcNow);
        _recentlySentHailingFrequencies.Remove(hail.Id);
        _recentlySentHailingFrequencies.Add(hail.Id);
        Preferences.SetText(RecentSentKey, string.Join(',', _recentlySentHailingFrequencies));
    }

    /// <summary>Explains greetings once, or to who asks.</summary>
    public bool TryShowHailingFrequenciesTutorial(bool isFromTapAndHold, bool forceShow)
    {
        if (IsTutorialViewed && !forceShow || !IsFeatureUnlocked || isFromTapAndHold && !SectionID.Navigation_System.IsCurrent)
            return false;

        SectionID.SlideShowDialog.Enter(_hailingFrequenciesInfoDialog);
        return true;
    }

    public void AddHailingFrequencyReceivedListener(long fleetId, Action<Cosmetic> listener) =>
        _sentHailingFrequencyEventListeners[fleetId] = _sentHailingFrequencyEventListeners.GetValueOrDefault(fleetId) - listener + listener;

    public void RemoveHailingFrequencyReceivedListener(long fleetId, Action<Cosmetic> listener)
    {
        if (_sentHailingFrequencyEventListeners.GetValueOrDefault(fleetId) - listener is { } rest)
            _sentHailingFrequencyEventListeners[fleetId] = rest;
        else
            _sentHailingFrequencyEventListeners.Remove(fleetId);
    }

    bool Explain()
    {
        var isExplained = TryShowHailingFrequenciesTutorial(true, false);
        _tutorialFromPopup = !isExplained;
        return isExplained;
    }

    bool Show(long fleetId, long hailId)
    {
        if (!_sentHailingFrequencyEventListeners.TryGetValue(fleetId, out var listener) || _inventory.Required.GetCosmeticOfType(CosmeticType.HailingFrequency, hailId)?.Cosmetic is not { } hail)
            return false;
        listener(hail);
        return true;
    }

    void Rest(int dock, DateTime since) => _docksHailingFrequencyCooldown[dock] =
        since.AddSeconds((_specs.Required.GetFleetConfig()?.HailingFrequenciesCooldownSeconds ?? 0) + CooldownExtraTime);

    /// <summary>Takes greetings. The player's own come back too, and tell when a fleet has greeted from another device.</summary>
    void OnReceived(HailingFrequencySentData hail)
    {
        if (!SendAndReceiveEnabled || DeploymentManager.Instance.GetDeployedFleet(hail.FleetId) is not { } fleet)
            return;
        if (!fleet.IsLocalPlayer)
        {
            if (IsFresh(hail) && !ChatManager.Instance.IsPlayerBlocked(fleet.UserId) && _hailingFrequencySentQueue.Count < MaxVisible && CountActive() < MaxVisible)
            {
                _hailingFrequencySentQueue.Enqueue(hail);
                Announce(hail.FleetId);
            }
        }
        else if (LocalPlayer.FindFleet(hail.FleetId) is { } own)
        {
            Rest(own.DrydockID, hail.SentTime);
        }
    }

    void Announce(long fleetId) => _greeting[fleetId] = DateTimeUtils.UtcNow.AddSeconds(_hailingFrequencyShowTimeInSeconds + TimeForLabel);

    int CountActive()
    {
        var now = DateTimeUtils.UtcNow;
        while (_activeHailingFrequencies.TryPeek(out var end) && end <= now)
            _activeHailingFrequencies.Dequeue();
        return _activeHailingFrequencies.Count;
    }

    bool IsFresh(HailingFrequencySentData hail) => (DateTimeUtils.UtcNow - hail.SentTime).TotalSeconds <= _receiveShowMaxDelayTimeInSeconds;

    /// <summary>What was said elsewhere is no news here.</summary>
    void OnSectionChanged(SectionStatus status)
    {
        if (status.CurrentSection != SectionID.SlideShowDialog && _fleetToGreet is { } fleet)
        {
            _fleetToGreet = null;
            if (status.CurrentSection == SectionID.Navigation_System && IsTutorialViewed)
                TryShowPopup(fleet, null, fromTapAndHold: false);
        }

        _hailingFrequencySentQueue.Clear();
        _activeHailingFrequencies.Clear();
        _greeting.Clear();
        var wasInterrupted = status.PreviousSection == SectionID.Login && _hailingFrequenciesInfoDialog.IsStarted();
        var canBeExplained = _tutorialFromPopup && status.CurrentSection == SectionID.Navigation_System;
        if (canBeExplained)
            _tutorialFromPopup = false;
        if (wasInterrupted || canBeExplained)
            TryShowHailingFrequenciesTutorial(false, false);
    }
}
