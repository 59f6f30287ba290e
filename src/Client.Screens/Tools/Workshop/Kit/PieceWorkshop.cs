/*
 * Fills a sheet of widgets with sample data and lets its controls change them one at a time.
 * OnStarted listens for language changes and calls ShowAll, which binds the pieces to their data
 * and refreshes them, so the first fill and a new language take the same path. Names, visitors,
 * progress and the simple or detailed state live in fields and outlast such a refill, while the
 * side, the stat and the comparison go back to their samples. This object is also the provider
 * handed over with the data.
 */
using System;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>Gives the last parts of the kit what they show: times, names that come and go, a run, sides, stats and orders.</summary>
public sealed class PieceWorkshop : Behaviour, IDataContextProvider, ISwitchState<StatVisibilityState>
{
    static readonly string[] Stars = ["Alnair", "Bellatrix", "Castor", "Deneb", "Electra", "Furud"];

    [Stored] DetailSwitchStateComponent details;
    [Stored] WidgetRelay relay;
    [Stored] OverflowableStaticList crowd;
    [Stored] ListedNames names = new();
    [Stored] ProgressWidget run;
    [Stored] FactionWidget side;
    [Stored] DynamicStatElementWidget stat;
    [Stored] StatComparableProgressBarWidget comparison;
    [Stored] ActionGroupWidget actions;
    [Stored] TextLocalizer counts;
    [Stored] RadialButton[] orders = [];
    [Stored] RadialButtonParameters[] orderParameters = [];
    [Stored] Label order;
    [Stored] FlyByComponent card;
    [Stored] RectTransform[] way = [];

    readonly ReactiveList<string> _names = new(Stars.Take(2));
    readonly Run _run = new();
    /// <summary>
    /// The same two boxes sit in _counts, so OnUpdate can write new numbers into them without
    /// making a new array or boxing again each frame.
    /// </summary>
    readonly BoxedLong _frames = new();
    readonly BoxedFloat _seconds = new();
    readonly object[] _counts;

    StatVisibilityState _state;
    int _visitors = 5;

    public PieceWorkshop() => _counts = [_frames, _seconds];

    public event Action<StatVisibilityState>? OnStateChanged;

    public StatVisibilityState State
    {
        get => _state;
        set
        {
            _state = value;
            OnStateChanged?.Raise(value);
        }
    }

    protected override void OnStarted()
    {
        LocalizationEvents.LanguageChangedEvent += ShowAll;
        ShowAll();
        actions.BindDataContext(new WorkshopOrders(), GameWidgetWorkshop.NewModule(ActionStatus.Ready));
        actions.RefreshAppearance();
        // Both arrays are read by the same index, so orderParameters needs at least as many
        // entries as there are buttons.
        for (var i = 0; i < orders.Length; i++)
        {
            orders[i].Parameters = orderParameters[i];
            orders[i].onClick = chosen => order.Text = $"{chosen.Parameters?.Action}";
        }
    }

    /// <summary>
    /// Cuts the time down to tenths: 12.37 seconds become 123.7, then 123, then 12.3.
    /// </summary>
    protected override void OnUpdate()
    {
        (_frames.LongValue, _seconds.FloatValue) = (Clock.Frame, MathF.Floor((float)Clock.Time * 10) / 10);
        counts.SetTextParameters(_counts);
    }

    public void ChangeDetail() => State = State == StatVisibilityState.Simple ? StatVisibilityState.Detailed : StatVisibilityState.Simple;

    public void ChangeVisitors(int more)
    {
        // Stays between 0 and 9, so 5 visitors and 7 more make 9. ShowAll passes 0 to build the
        // crowd again with its number unchanged.
        _visitors = Math.Clamp(_visitors + more, 0, 9);
        crowd.ClearAndGenerateContents(this, Enumerable.Range(1, _visitors).Select(static number => TimeSpan.FromMinutes(number)).ToList());
    }

    public void AddName()
    {
        // The number of names now in the list picks the next one. With the two it starts with,
        // Castor follows; at six the remainder is 0 and Alnair comes again.
        _names.Add(Stars[_names.Count % Stars.Length]);
        // Raised after the list has changed, so that whoever reacts finds the new names.
        _names.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    public void ClearNames()
    {
        _names.Clear();
        _names.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    public void SetRun(float share)
    {
        // The share is of the maximum, so 0.25 sets 250 of 1,000.
        _run.Progress.CurrentValue = share * _run.Progress.MaxValue;
        _run.Progress.Tick();
        run.RefreshAppearance();
    }

    public void ShowSide(int faction) => Show(side, (Faction)faction);

    public void ShowStat(string key)
    {
        var stats = new StatDataSnapshot();
        // Only "hull_hp" gives the hull, at 8,200 of 10,000. Any other key gives the shield, at
        // 3,150.
        stats.AddStat(key == "hull_hp" ? StatType.HullHP : StatType.ShieldHP, new ProgressData(key == "hull_hp" ? 8_200 : 3_150, 10_000));
        Show(stat, stats);
    }

    /// <summary>Flies from where it was earned, past the middle, to where it is kept.</summary>
    public void Fly() => card.Init(way[0].Position, way[1].Position, way[2].Position);

    /// <summary>What the bar's value would become.</summary>
    public void Compare(float value)
    {
        comparison.Compare(new ProgressData(value, 2_000));
        comparison.RefreshAppearance();
    }

    /// <summary>The texts may come later than the sheet.</summary>
    void ShowAll()
    {
        details.BindDataContext(this, TimeSpan.FromMinutes(95));
        details.RefreshAppearance();
        Show(relay, TimeSpan.FromDays(3.5));
        names.BindDataContext(this, _names);
        names.RefreshAppearance();
        // Binds the one _run that SetRun changes, so a language change keeps the progress reached.
        Show(run, _run);
        _run.Progress.Tick();
        Show(comparison, new ProgressData(1_240, 2_000));
        // Comes after the binding, which sets the value of 1,240 that 1,600 is compared with.
        Compare(1_600);
        ShowSide((int)Faction.Amaryn);
        ShowStat("hull_hp");
        ChangeVisitors(0);
    }

    void Show(Widget widget, object data)
    {
        widget.BindDataContext(this, data);
        widget.RefreshAppearance();
    }

    sealed class Run : IProgressProviderState
    {
        public ProgressData Progress { get; } = new(300, 1_000);

        /// <summary>The animator's state: what is complete has another icon.</summary>
        public int ProgressState => Progress.NormalizedValue >= 1 ? 1 : 0;
    }
}
