using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.Consumables;

/// <summary>
/// Boosts: which place one can go to, which are at work and for how long, and how one begins. Places belong to the <see cref="SlotManager"/>, and
/// the time of a boost to its buff.
/// </summary>
public partial class ConsumableManager : MonoSingleton<ConsumableManager>
{
    public const int ConsumablesPlayerMultiCategoryConfigId = 99;
    public const int ConsumablesAllianceMultiCategoryConfigId = 100;

    [Stored] ConsumableCategoriesConfig _consumableCategoriesConfig;
    [Stored] ConsumableLocaleSettings _localeSettings;
    [Stored] List<ConsumableType> _consumablesForPlayerFacingSlots = [ConsumableType.Buff];

    readonly Dictionary<ConsumableSpec, TimerDataContext> _activeTimers = [];
    readonly List<TimerDataContext> _changedTimers = [];
    CachedService<ConsumableService> _consumableServiceCache;

    static SpecManager Specs => SpecManager.Instance;

    /// <summary>What the place holds, whether it still works or not.</summary>
    public static ConsumableSpec? HeldIn(EntitySlot? slot) => slot?.SlotItemId is { } item and > 0 ? Specs.GetConsumableSpec(item) : null;

    /// <summary>The place has to be for the boost's kind and category.</summary>
    public static bool IsSlotSuitableForConsumable(SlotSpec? slotSpec, ConsumableSpec? consumableSpec) =>
        consumableSpec != null && slotSpec is { SlotType: SlotType.Consumable, ConsumableSlotSpecParams: { } accepts }
        && accepts.AllowedConsumableType == consumableSpec.ConsumableType && accepts.AllowedCategories.Contains(consumableSpec.Category);

    public static bool IsSlotSuitableForConsumable(EntitySlot? slot, ConsumableSpec? consumableSpec) =>
        slot != null && IsSlotSuitableForConsumable(Specs.GetSlotSpec(slot.SlotSpecId), consumableSpec);

    /// <summary>What a boost is worth to the player now, as its name and texts say it.</summary>
    public static double GetConsumableBuffRankedValueAtPlayerLevel(ConsumableSpec consumable) =>
        consumable.ConsumableBuffSpecParams is { } effect && LocalPlayer.Profile is { } player
            ? (float)(OrvexApp.Service<BuffService>().GetBuffDataById(effect.BuffId)?.GetValueAtRank((int)player.Level) ?? 0)
            : 0;

    /// <summary>How long a boost works, as its texts say it.</summary>
    public static string LastingOf(ConsumableSpec consumable) => LocaleUtilities.LocalizeTimeToDynamicDegrees((consumable.ConsumableBuffSpecParams?.DurationSeconds ?? 0) * 1000.0);

    /// <summary>What stands in the name and the texts of a boost: its worth and how long it works.</summary>
    public static object[] ValuesOf(ConsumableSpec consumable) => [GetConsumableBuffRankedValueAtPlayerLevel(consumable), LastingOf(consumable)];

    public bool CanActivateConsumable(ConsumableSpec consumableSpec, EntitySlot? slot) =>
        !IsConsumableActiveInSlot(consumableSpec, out _) && (!consumableSpec.RequiresSlot || IsSlotSuitableForConsumable(slot, consumableSpec));

    /// <summary>The player has a place for it, free or not.</summary>
    public bool HasUnlockedSlotForConsumable(ConsumableSpec consumable) => SlotsOf(consumable.TargetType).Exists(slot => IsSlotSuitableForConsumable(slot, consumable));

    /// <param name="availableSlot">The first free one for this category alone, or else one that takes several.</param>
    /// <param name="unavailableSlot">One that is taken, by the same preference.</param>
    public bool TryGetAvailableSlotForConsumable(ConsumableSpec consumable, [NotNullWhen(true)] out EntitySlot? availableSlot, out EntitySlot? unavailableSlot)
    {
        (availableSlot, unavailableSlot) = (null, null);
        var suitable = SlotsOf(consumable.TargetType).FindAll(slot => IsSlotSuitableForConsumable(slot, consumable));
        var (taken, free) = (suitable.FindAll(IsTaken), suitable.FindAll(slot => !IsTaken(slot)));
        availableSlot = free.Find(TakesOneCategory) ?? free.LastOrDefault();
        unavailableSlot = taken.Find(TakesOneCategory) ?? taken.LastOrDefault();
        return availableSlot != null;

        static bool TakesOneCategory(EntitySlot slot) => Specs.GetSlotSpec(slot.SlotSpecId)?.ConsumableSlotSpecParams.AllowedCategories.Count == 1;
        bool IsTaken(EntitySlot slot) => HeldIn(slot) is { } held && IsActive(held);
    }

    /// <summary>Finds also a place in which it no longer works.</summary>
    public bool TryGetActiveConsumableSlot(long consumableId, EntityType entityType, [NotNullWhen(true)] out EntitySlot? slot) =>
        (slot = SlotsOf(entityType).Find(slot => slot.SlotItemId == consumableId)) != null;

    public bool IsConsumableActiveInSlot(ConsumableSpec consumable, [NotNullWhen(true)] out EntitySlot? slot) =>
        TryGetActiveConsumableSlot(consumable.Id, consumable.TargetType, out slot) && IsActive(consumable);

    public bool IsConsumableActiveInSlot(ConsumableSpec? consumable, EntitySlot? slot) => consumable != null && slot?.SlotItemId == consumable.Id && IsActive(consumable);

    public bool IsConsumableSlotActive(EntitySlot? slot, out ConsumableSpec? activeConsumable) => (activeConsumable = HeldIn(slot)) != null && IsActive(activeConsumable);

    /// <summary>Tells when it ends. False for what isn't at work.</summary>
    public bool TryGetExpiryForConsumableSpec(ConsumableSpec consumable, out DateTime expiry)
    {
        expiry = default;
        if (consumable.ConsumableBuffSpecParams is not { } effect || !BuffsManager.Instance.TryGetActiveUserBuff(effect.BuffId, out var buff) || buff?.ExpiresAt is not { } end)
            return false;
        expiry = end;
        return true;
    }

    /// <summary>All who show the boost share one countdown.</summary>
    public bool TryGetActiveConsumableTimer(ConsumableSpec consumable, [NotNullWhen(true)] out TimerDataContext? timer)
    {
        if (!TryGetExpiryForConsumableSpec(consumable, out var expiry) || expiry <= DateTimeUtils.UtcNow)
        {
            timer = null;
            return false;
        }

        if (!_activeTimers.TryGetValue(consumable, out timer))
            _activeTimers.Add(consumable, timer = new TimerDataContext(expiry));
        else if (timer.DueTime != expiry)
            timer.SetNewData(expiry, TimerTypes.Date);
        return true;
    }

    /// <summary>The place whose boost ends first; null when none is at work.</summary>
    public ConsumableSlotWidgetContext? GetNextExpiringConsumableSlotContext(EntityType entityType) => SlotsOf(entityType)
        .Select(slot => (Slot: slot, Timer: HeldIn(slot) is { } held && TryGetActiveConsumableTimer(held, out var timer) ? timer : null))
        .Where(static entry => entry.Timer != null).OrderBy(static entry => entry.Timer!.DueTime)
        .Select(entry => new ConsumableSlotWidgetContext(entry.Slot, entityType)).FirstOrDefault();

    /// <summary>What the player sees of them, in the order of the categories.</summary>
    public void GetConsumableSlotWidgetContexts(EntityType entityType, List<ConsumableSlotWidgetContext> list)
    {
        var slots = SlotsOf(entityType);
        RemoveNonPlayerFacingConsumableSlotsFromList(slots);
        list.Clear();
        list.AddRange(slots.Select(slot => new ConsumableSlotWidgetContext(slot, entityType)));
        list.SafeSort(Comparer<ConsumableSlotWidgetContext>.Create(SortingPredicates.SortByConsumableSlotCategory));
    }

    public void RemoveNonPlayerFacingConsumableSlotsFromList(List<EntitySlot> slots) => slots.RemoveAll(slot =>
        Specs.GetSlotSpec(slot.SlotSpecId)?.ConsumableSlotSpecParams is { } accepts && !_consumablesForPlayerFacingSlots.Contains(accepts.AllowedConsumableType));

    public List<ConsumableCategoryConfig> GetConsumableCategoryConfigs() => _consumableCategoriesConfig.CategoryConfigs;

    public bool TryGetConsumableCategoryConfig(long categoryId, [NotNullWhen(true)] out ConsumableCategoryConfig? config) =>
        _consumableCategoriesConfig.TryGetCategoryConfig(categoryId, out config);

    public int GetMultiCategoryConfigIdForEntityType(EntityType entityType) => entityType switch
    {
        EntityType.Player => ConsumablesPlayerMultiCategoryConfigId,
        EntityType.Alliance => ConsumablesAllianceMultiCategoryConfigId,
        _ => -1
    };

    public bool TryGetConsumableMultiCategoryConfig(EntityType entityType, [NotNullWhen(true)] out ConsumableCategoryConfig? config) =>
        TryGetConsumableCategoryConfig(GetMultiCategoryConfigIdForEntityType(entityType), out config);

    /// <summary>What a place takes: one category, or the one that stands for several.</summary>
    public bool TryGetConsumableCategoryConfigForSlot(EntitySlot slot, EntityType entityType, [NotNullWhen(true)] out ConsumableCategoryConfig? config)
    {
        config = null;
        return Specs.GetSlotSpec(slot.SlotSpecId)?.ConsumableSlotSpecParams?.AllowedCategories switch
        {
            { Count: 1 } only => TryGetConsumableCategoryConfig(only[0], out config),
            { Count: > 1 } => TryGetConsumableMultiCategoryConfig(entityType, out config),
            _ => false
        };
    }

    public MessageBoxContext GetValidationErrorMessageBoxContext() => _localeSettings.ConsumableValidationErrorMessageBoxContext;

    /// <summary>Names the category that there is no place for.</summary>
    public MessageBoxContext GetNoSlotForConsumablePresentMessageBoxContext(ConsumableSpec consumable)
    {
        var box = _localeSettings.NoSlotForConsumablePresentMessageBoxContext;
        var category = TryGetConsumableCategoryConfig(consumable.Category, out var config)
            ? LocaleUtilities.Localize(new LocaleTextContext(_localeSettings.ConsumableCategoryNameCapsContext) { IdentifierParameters = [config.LocaId] }, false, false)
            : "";
        box.DescriptionContext.TextParameters = [category];
        return box;
    }

    public MessageBoxContext? GetReplaceActiveConsumableMessageBoxContext(ConsumableSpec existingConsumable, ConsumableSpec newConsumable)
    {
        var isSame = existingConsumable.Id == newConsumable.Id;
        var box = isSame ? _localeSettings.RenewActiveConsumableMessageBoxContext : _localeSettings.ReplaceActiveConsumableMessageBoxContext;
        box.DescriptionContext.TextParameters = isSame ? [NameOf(existingConsumable)] : [NameOf(existingConsumable), NameOf(newConsumable)];
        return box;
    }

    public string NameOf(ConsumableSpec consumable) => LocaleUtilities.Localize(new LocaleTextContext(_localeSettings.ConsumableNameIdentifierContext)
    {
        IdentifierParameters = [consumable.IdRefs.LocaId], TextParameters = ValuesOf(consumable)
    }, false, false);

    bool IsActive(ConsumableSpec consumable) => TryGetExpiryForConsumableSpec(consumable, out var expiry) && expiry > DateTimeUtils.UtcNow;

    static List<EntitySlot> SlotsOf(EntityType entityType)
    {
        IList<EntitySlot>? slots = null;
        return SlotManager.Instance.TryGetEntitySlotsOfType(SlotType.Consumable, entityType, ref slots) ? slots.Where(static slot => slot != null).ToList() : [];
    }
}
