/*
 * Gathers changes from tournaments, slots and the shop into one flag, which OnUpdate turns into at
 * most one TreasuryStateChangedEvent a frame. Listen hooks up the handlers, which store the slot,
 * claim finished progress and start the search for the key's bundle. GetTreasuryData builds the
 * TreasuryData on first use and passes on its changes of state. That object asks back here for the
 * purchase window and for claims.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Treasury;

/// <summary>Keeps the treasury up to date, knows where its key is sold, and claims the steps of filling it by itself. News of one frame are told once.</summary>
public class TreasuryManager : MonoSingleton<TreasuryManager>
{
    public const string DesealingRodIdToCheck = "1687176448";

    /// <summary>Whoever shows the treasury looks at it anew.</summary>
    public static HubEvent TreasuryStateChangedEvent;

    /// <summary>Raised with the new state.</summary>
    public static HubEvent<TreasuryEventState> OnTreasuryEventStateChanged;

    /// <summary>
    /// Handed over by reference at each slot update, so the field can't be readonly.
    /// </summary>
    IList<EntitySlot> _slotBuffer = new List<EntitySlot>();
    EntitySlot? _treasurySlot;
    TreasuryData? _treasuryData;
    bool _shouldTriggerTreasuryStateChangedEvent;
    bool _didTreasurySlotExpire;
    bool _isClaiming;

    /// <summary>The offer that brings a key.</summary>
    public Bundle? BrokenDesealingRodsBundle { get; private set; }

    /// <summary>Whether the player has bought a key: what lies in the treasury is there to take as soon as it can be claimed.</summary>
    public bool UnlockReveal { get; private set; }

    protected override void OnUpdate()
    {
        // The latch makes the end of the window count once, not in every frame. Without a slot the
        // comparison with null is false, so nothing expires.
        if (!_didTreasurySlotExpire && IsTreasurySlotExpired())
            _didTreasurySlotExpire = _shouldTriggerTreasuryStateChangedEvent = true;
        if (!_shouldTriggerTreasuryStateChangedEvent)
            return;
        // Cleared before the event is raised, so that a change noted by a handler is kept for the
        // next frame.
        _shouldTriggerTreasuryStateChangedEvent = false;
        TreasuryStateChangedEvent.Raise();
    }

    public TreasuryData GetTreasuryData()
    {
        if (_treasuryData == null)
        {
            _treasuryData = new TreasuryData();
            // Hooked up after the constructor has made its first update, so the first state isn't
            // passed on; callers read it from the returned object.
            _treasuryData.TreasuryEventStateChangedEvent += static state => OnTreasuryEventStateChanged.Raise(state);
        }

        return _treasuryData;
    }

    public DateTime? GetPurchaseWindowExpiryTime() => _treasurySlot?.ConsumableSlotParams?.ExpiryTime?.ToDateTime();

    /// <summary>
    /// A slot whose spec is missing doesn't match the pattern and is not valid.
    /// </summary>
    public static bool IsValidTreasurySlot(EntitySlot slot) =>
        SpecManager.Instance.GetSlotSpec(slot.SlotSpecId) is { SlotType: SlotType.Consumable, ConsumableSlotSpecParams.AllowedConsumableType: ConsumableType.Treasury };

    public bool IsTreasurySlotExpired() => GetPurchaseWindowExpiryTime() < DateTimeUtils.UtcNow;

    public void SetUnlockRevealFlag(bool isOn) => UnlockReveal = isOn;

    /// <summary>Whoever notices first claims; the others wait.</summary>
    public void ClaimTournamentIfCompletedTreasuryProgress(ITournament tournament)
    {
        // Reward events are turned away by their category, and a second claim waits until the
        // running one has been answered.
        if (_isClaiming || tournament.Category != EventCategories.TreasuryProgress || !tournament.IsRewardClaimable || tournament.RoundSchedule is not { } schedule || schedule.IsCompleted())
            return;
        // Set before the call, so an answer that comes at once still leaves the flag off. Success
        // and failure both clear it; otherwise no later claim could start.
        _isClaiming = true;
        TournamentManager.Instance.ClaimRewards(tournament, new CallbackContainer<long>(_ => _isClaiming = false, _ => _isClaiming = false), true);
    }

    /// <summary>
    /// A bundle without Content or Static compares null with true and is passed over.
    /// </summary>
    public static Bundle? GetBundleWithDesealingRod(IList<Bundle> bundles) =>
        bundles.FirstOrDefault(static bundle => bundle.Content?.Static?.Items.Any(static item => item.Id == DesealingRodIdToCheck) == true);

    /// <summary>The key may be sold among the other crates, too.</summary>
    public void SetBrokenDesealingRodBundle(ShopCategory category)
    {
        // A bundle once found is kept, and later calls fetch nothing.
        if (BrokenDesealingRodsBundle != null)
            return;
        Hub.ShopSceneManager.FetchBundles("virtual", category.Key, new CallbackContainer<List<Bundle>>(bundles =>
        {
            BrokenDesealingRodsBundle = GetBundleWithDesealingRod(bundles);
            _shouldTriggerTreasuryStateChangedEvent |= BrokenDesealingRodsBundle != null;
            // An empty answer leads on to Gacha. The test of the category ends the chain there,
            // since an empty Gacha list would otherwise ask for itself again and again.
            if (bundles.Count == 0 && category == ShopCategory.TreasuryDesealing)
                SetBrokenDesealingRodBundle(ShopCategory.Gacha);
        }, null, CallbackErrorHandling.HandleError));
    }

    protected override void Listen()
    {
        TournamentStaticEvents.OnTournamentAvailableEvent += OnTournamentsAvailable;
        TournamentStaticEvents.OnTournamentStateChangedEvent += OnTournamentStateChanged;
        SlotEvents.SlotsOfTypeUpdatedEvent += OnSlotsUpdated;
    }

    void OnTournamentsAvailable(EventCategoriesMask categories, IList<ITournament> tournaments)
    {
        foreach (var tournament in tournaments)
            OnTournamentStateChanged(tournament);
    }

    void OnTournamentStateChanged(ITournament tournament)
    {
        if (tournament.Category != EventCategories.TreasuryProgress && tournament.Category != EventCategories.TreasuryReward)
            return;
        _shouldTriggerTreasuryStateChangedEvent = true;
        ClaimTournamentIfCompletedTreasuryProgress(tournament);
        // A key is sold only to whoever needs one.
        if (tournament.Category == EventCategories.TreasuryReward || tournament.PointsRemainingToCompleteAllMilestones <= 0)
            SetBrokenDesealingRodBundle(ShopCategory.TreasuryDesealing);
    }

    void OnSlotsUpdated(SlotType type)
    {
        if (type != SlotType.Consumable || !SlotManager.Instance.TryGetEntitySlotsOfType(SlotType.Consumable, EntityType.Player, ref _slotBuffer)
            || _slotBuffer.FirstOrDefault(IsValidTreasurySlot) is not { } slot)
            return;
        // Reached only with a valid slot; an update without one leaves the earlier slot in place.
        _treasurySlot = slot;
        _shouldTriggerTreasuryStateChangedEvent = true;
        // A slot that is already over is told with this change and not again by OnUpdate; one with
        // time left arms the check anew.
        _didTreasurySlotExpire = IsTreasurySlotExpired();
    }
}
