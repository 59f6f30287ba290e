/*
 * Keeps a count and an icon type for each PipType that was set and pushes them to the registered
 * badges. SetPipCount stores them, updates the badges whose filter contains the type, then raises
 * PipCountChanged; a badge that registers or changes its filter is worked out from the stored
 * counts. The type managers are made in the constructor, initialized when the account changes and
 * cleared by Forget. Forget also drops counts and badges, so a badge has to register again to be
 * updated.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>
/// What the badges on buttons and tabs count. Features set the counts; each badge gets the sum of those that it asks for.
/// </summary>
public class PipManager
{
    static readonly PipType[] s_EnumValues = Enum.GetValues<PipType>();

    readonly Dictionary<PipType, PipInfo> _pipDetails = [];
    readonly Dictionary<Type, IPipTypeManager> _pipTypeManagers;
    readonly List<NotificationPipWidget> _registeredPipComponenents = [];

    public PipManager() : this(ClientCode.Types)
    {
    }

    /// <param name="types">Where to look for what counts.</param>
    internal PipManager(IEnumerable<Type> types)
    {
        PipScheduler = new SceneObject("PipScheduler").AddComponent<PipScheduler>();
        // Sorting by name settles the order of creation. Each manager is keyed by its concrete
        // class, so GetTypeManager finds nothing when asked for an interface or a base class.
        _pipTypeManagers = OneByOne.Make<IPipTypeManager>(types
            .Where(static type => type is { IsAbstract: false } && type.IsAssignableTo(typeof(IPipTypeManager)))
            .OrderBy(static type => type.Name, StringComparer.Ordinal)).ToDictionary(static manager => manager.GetType());
        UserPrefs.OnAccountChangedEvent += OnLoginComplete;
    }

    public delegate void PipCountChangeDelegate(PipType pipType, long count);

    /// <summary>The badges show it already.</summary>
    public News<PipCountChangeDelegate> PipCountChanged;

    /// <summary>Runs what the type managers want to do later.</summary>
    public PipScheduler PipScheduler { get; }

    public static PipType PipTypeAtIndex(int index) => s_EnumValues[index];

    public T? GetTypeManager<T>() where T : class, IPipTypeManager => _pipTypeManagers.GetValueOrDefault(typeof(T)) as T;

    public long GetPipCount(PipType type) => Find(type).Count;

    public void SetPipCount(PipType type, long count, PipNotificationIconType iconType)
    {
        Update(type, count, iconType);
        PipCountChanged.RaiseBy(listener => listener(type, count));
    }

    /// <summary>
    /// Keeps the icon already stored; a type without an entry goes from 0 to 1 as a Number.
    /// </summary>
    public void AddPipCount(PipType type) => SetPipCount(type, GetPipCount(type) + 1, Find(type).IconType);

    /// <summary>
    /// Updates the badges but does not raise PipCountChanged.
    /// </summary>
    public void ClearPipCount(PipType type) => Update(type, 0, PipNotificationIconType.Number);

    /// <summary>The player has looked at what a faction sells.</summary>
    public void DismissPips(PipType pipType, bool force)
    {
        // The range test rests on the order of PipType: a faction's value has to lie between these
        // two to be dismissed.
        if (pipType is < PipType.FactionsAmaryn or > PipType.FactionsOmbrel || GetPipCount(pipType) <= 0)
            return;
        GetTypeManager<FactionsPipManager>()?.TryClearPipsForType(pipType, force);
        ClearPipCount(pipType);
    }

    public void RegisterPip(NotificationPipWidget pip)
    {
        if (!_registeredPipComponenents.Contains(pip))
            _registeredPipComponenents.Add(pip);
        UpdatePip(pip);
    }

    public void UnregisterPip(NotificationPipWidget pip) => _registeredPipComponenents.Remove(pip);

    /// <summary>Shows the icon of the first type that the badge counts.</summary>
    public void UpdatePip(NotificationPipWidget pip) =>
        UpdatePip(pip, pip.PipType?.GetPipType(0) is { } first ? Find(first).IconType : PipNotificationIconType.Number);

    public void HidePips() => _registeredPipComponenents.FindAll(static pip => pip != null).ForEach(static pip => pip.Hide());

    public void ShowPips() => _registeredPipComponenents.FindAll(static pip => pip != null).ForEach(static pip => pip.Show());

    public void Forget()
    {
        // The managers go first, so a count that one of them sets while clearing is dropped with
        // the rest below.
        OneByOne.Do(_pipTypeManagers.Values, "when the player left", static manager => manager.Clear());
        _pipDetails.Clear();
        _registeredPipComponenents.Clear();
        PipScheduler.Forget();
    }

    void OnLoginComplete() => OneByOne.Do(_pipTypeManagers.Values, "when a player signed in", static manager => manager.Initialize());

    PipInfo Find(PipType type) => _pipDetails.GetValueOrDefault(type);

    void Update(PipType type, long count, PipNotificationIconType iconType)
    {
        _pipDetails[type] = new PipInfo(count, iconType);
        // Walks a copy, because a badge that changes may cause others to register or unregister,
        // and a list changed on the way would break the loop.
        foreach (var pip in _registeredPipComponenents.ToList())
        {
            if (pip.PipType?.Contains(type) == true)
                UpdatePip(pip, iconType);
        }
    }

    void UpdatePip(NotificationPipWidget pip, PipNotificationIconType iconType)
    {
        if (!pip.ControlledByPipManager || pip.PipType is not { } filter)
            return;

        // A menu counts what its buttons show: an exclamation mark on one of them is one thing, however much is behind it.
        var counted = s_EnumValues.Where(type => filter.Contains(type) && Find(type).Count != 0).ToList();
        var shown = counted.ConvertAll(Find);
        // A filter of one type shows that type's count and icon as they are. With nothing counted
        // this is false too, since TrueForAll on an empty list would pick the exclamation mark.
        var hasSeveral = filter.Length > 1 && shown.Count > 0;
        pip.IconType = !hasSeveral ? iconType : shown.TrueForAll(static type => type.IconType == PipNotificationIconType.ExclamationMark) ? PipNotificationIconType.ExclamationMark : PipNotificationIconType.Number;
        // With nothing counted the ground keeps its colour; the zero count below hides the badge.
        if (counted.Count > 0)
            pip.Waits = counted.Exists(static type => type.Waits());
        // With 3 as a Number and 5 behind an ExclamationMark, a filter for both shows the number
        // 4. If both are marks, it shows a mark, with a count of 2.
        pip.Count = shown.Sum(type => hasSeveral && type.IconType == PipNotificationIconType.ExclamationMark ? 1 : type.Count);
    }

    readonly record struct PipInfo(long Count, PipNotificationIconType IconType);
}
