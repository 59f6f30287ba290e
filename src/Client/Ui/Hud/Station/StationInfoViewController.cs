using System.Collections.Generic;
using System.Linq;
using static Vantro.Orvex.HUD.StationInfoContext;

namespace Vantro.Orvex.HUD;

/// <summary>
/// The station in the HUD: its shield, an attack on its way, a cease-fire, and the boosts that are at work. A click on the shield raises one, or leads to the
/// fight, during which nobody can.
/// </summary>
public class StationInfoViewController : ViewController<StationInfoContext>
{
    [Stored] TimerWidget _shieldTimer;
    [Stored] TimerWidget _ceaseFireTimer;
    [Stored] Button _shieldButton;
    [Stored] Button _consumablesButton;
    [Stored] TextLocalizer _activeConsumables;
    [Stored] Animator _animator;

    AnimatorParameterInfo _repairState;
    AnimatorParameterInfo _shieldState;
    AnimatorParameterInfo _ceaseFire;
    AnimatorParameterInfo _hasSlots;
    AnimatorParameterInfo _consumableExpired;
    IList<EntitySlot> _slots = [];
    CachedService<StarbaseService> _starbases;

    protected override void OnCreated()
    {
        base.OnCreated();
        _repairState = new AnimatorParameterInfo(_animator, "RepairState", true);
        _shieldState = new AnimatorParameterInfo(_animator, "ShieldState", true);
        _ceaseFire = new AnimatorParameterInfo(_animator, "CeaseFire", true);
        _hasSlots = new AnimatorParameterInfo(_animator, "HasSlots", true);
        _consumableExpired = new AnimatorParameterInfo(_animator, "ConsumableExpired", true);
        _shieldButton.Clicked.Add(OnShieldClicked);
        _consumablesButton.Clicked.Add(static () => SectionID.Consumables.Enter());
    }

    protected override void AboutToShow()
    {
        Hear(ref ConsumableEvents.ConsumableActivatedEvent, OnConsumableActivated);
        Hear(ref ConsumableEvents.ConsumableExpiredEvent, OnConsumableExpired);
        Hear(ref ConsumableEvents.ConsumablesUpdatedEvent, ShowConsumables);
        Hear(ref SlotEvents.SlotsOfTypeUpdatedEvent, OnSlotsUpdated);
        Refresh();
    }

    public void Refresh()
    {
        if (m_context == null)
            return;

        _animator.SetParameter(_repairState, (int)m_context.RepairState);
        _animator.SetParameter(_shieldState, (int)m_context.ShieldState);
        _animator.SetParameter(_ceaseFire, m_context.CeaseFire);
        // A press says why.
        Bind(_shieldTimer, InventoryManager.Instance.IsPeaceShieldSuspended(out _) ? null : m_context.ShieldState switch
        {
            ShieldStates.Active => m_context.Shield!.TimerData,
            ShieldStates.IncomingAttack => m_context.IncomingAttackTimer,
            _ => null
        });
        Bind(_ceaseFireTimer, m_context.CeaseFire ? m_context.CeaseFireTimer : null);
        ShowConsumables();
    }

    void Bind(TimerWidget timer, TimerDataContext? time)
    {
        if (ReferenceEquals(timer.Context, time))
            return;
        if (time == null)
            timer.ReleaseDataContext();
        else
            timer.BindDataContext(this, time);
        timer.RefreshAppearance();
    }

    void OnShieldClicked()
    {
        if (m_context.ShieldState != ShieldStates.Fight)
            InventoryManager.Instance.ShowPeaceShieldPopup(m_context.Shield);
        else if (!BattleCloseUp.ShowSiege())
            NavigationSectionManager.ChangeNavigationSection(new NodeAddress(_starbases.Required.GetStarbaseAddress().System), _starbases.Required.GetStarbaseCoordinates(), false, false, null);
    }

    void OnConsumableActivated(long consumable) => ShowConsumables();

    void OnConsumableExpired(long consumable)
    {
        _animator.SetTriggerSafe(_consumableExpired.ParameterNameHash);
        ShowConsumables();
    }

    void OnSlotsUpdated(SlotType type)
    {
        if (type == SlotType.Consumable)
            ShowConsumables();
    }

    void ShowConsumables()
    {
        if (!SlotManager.Instance.TryGetEntitySlotsOfType(SlotType.Consumable, EntityType.Player, ref _slots))
            return;
        // The treasury has a hidden place among them.
        var places = _slots.ToList();
        ConsumableManager.Instance.RemoveNonPlayerFacingConsumableSlotsFromList(places);
        _activeConsumables.SetTextParameters(places.Count(static place => ConsumableManager.Instance.IsConsumableSlotActive(place, out _)), places.Count);
        _animator.SetParameter(_hasSlots, places.Count > 0 ? 1 : 0);
        _consumablesButton.Interactable = SectionSceneChangeController.IsOpen(SectionID.Consumables);
    }
}
