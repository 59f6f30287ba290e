using System.Collections;

namespace Vantro.Orvex.Slots;

/// <summary>A place for a boost: what it takes, or what works there and for how long. The last minutes are red.</summary>
public class ConsumableSlotWidget : Widget<ConsumableSlotWidgetContext>
{
    const int SecondsTillExpiresSoon = 300;
    static readonly int StateParameter = NameHash.Of("State");
    static readonly int TimerRedParameter = NameHash.Of("TimerRed");
    static readonly int ShowActivatedParameter = NameHash.Of("ShowActivatedVFX");

    [Stored] Animator _animator;
    [Stored] ConsumableWidget _consumableWidget;
    [Stored] TimerWidget _consumableTimer;

    // What an empty place takes. Whoever shows only what works leaves them out.
    [Stored(Optional = true)] ImageSelector? _consumableCategoryIcon;
    [Stored(Optional = true)] TextLocalizer? _emptySlotCategoryLabel;

    Routine? _expiresSoonRoutine;
    long? _justActivatedSlot;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(ref SlotEvents.SlotAssignedItemEvent, SlotAssignedItemEventHandler);
    }

    protected override void OnDidBindContext()
    {
        if (m_context.SlotItemConsumableSpec != null)
            _consumableWidget.BindDataContext(DataProvider, m_context.SlotItemConsumableSpec);
    }

    protected override void OnAboutToReleaseContext()
    {
        StopRoutine(_expiresSoonRoutine);
        _consumableWidget.ReleaseDataContext();
        _consumableTimer.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        if (m_context.SlotAllowedConsumableCategoryConfig is { } category)
        {
            if (_emptySlotCategoryLabel != null)
                _emptySlotCategoryLabel.SetIdentifierParams(category.LocaId);
            if (_consumableCategoryIcon != null)
                _consumableCategoryIcon.Identifier = $"consumable/category_{category.ArtId}";
        }

        TimerDataContext? timer = null;
        var isOccupied = m_context.SlotItemConsumableSpec is { } held && ConsumableManager.Instance.IsConsumableActiveInSlot(held, m_context.EntitySlot)
            && ConsumableManager.Instance.TryGetActiveConsumableTimer(held, out timer);
        _animator.SetInteger(StateParameter, isOccupied ? 1 : 0);
        StopRoutine(_expiresSoonRoutine);
        if (!isOccupied)
            return;

        _consumableWidget.RefreshAppearance();
        _consumableTimer.BindDataContext(DataProvider, timer);
        _consumableTimer.RefreshAppearance();
        _expiresSoonRoutine = StartRoutine(ShowWhenItEndsSoon(timer!));
        if (_justActivatedSlot != m_context.EntitySlot.Id)
            return;
        _justActivatedSlot = null;
        _animator.SetTrigger(ShowActivatedParameter);
    }

    IEnumerator ShowWhenItEndsSoon(TimerDataContext timer)
    {
        var left = (timer.DueTime - DateTimeUtils.UtcNow).TotalSeconds - SecondsTillExpiresSoon;
        _animator.SetBool(TimerRedParameter, left <= 0);
        if (left <= 0)
            yield break;
        yield return (float)left;
        _animator.SetBool(TimerRedParameter, true);
    }

    void SlotAssignedItemEventHandler(EntitySlot slot)
    {
        if (m_context?.EntitySlot.Id == slot.Id)
            _justActivatedSlot = slot.Id;
    }
}
