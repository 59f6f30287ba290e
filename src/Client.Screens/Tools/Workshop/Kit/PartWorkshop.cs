/*
 * Drives parts of the kit that wait for a call from elsewhere, and writes their answers into
 * labels. OnStarted makes a module and an action context around it, registers what the order's
 * commands do, and binds the watches and option rows. The public methods then act on these: Grow
 * swaps the module inside the same context, Blur switches one blur controller back and forth, and
 * CallClock posts an event to the clock. The module belongs to this object, which disposes of it
 * when it is replaced and at the end.
 */
using System;

namespace Vantro.Client.Tools;

/// <summary>Calls those parts of the kit that answer to somebody else: an event, a request, a setting.</summary>
public sealed class PartWorkshop : Behaviour, IDataContextProvider
{
    const string ClockName = "clock";

    [Stored] CanvasController screen;
    [Stored] Label drawn;
    [Stored] RuntimeEvent alarm;
    [Stored] TimeDisplayWidget clock;
    [Stored] ActionButtonsWidget order;
    [Stored] Label orderText;
    [Stored] TextOptionWidget row;
    [Stored] ButtonCentralizedOptionWidget button;

    [Stored] CanvasGroupRuntimeSet makesRoom;
    [Stored] WatchToggle[] watches = [];
    [Stored] Label watch;
    [Stored] BoxCollider pier;
    [Stored] BoxCollider guest;

    ModuleActionDataContext _building = null!;
    ModuleData _module = null!;
    /// <summary>
    /// Made at the first use and then kept, since Blur asks the same controller whether it is
    /// clear. Both waits are zero, so a change needs no time to pass.
    /// </summary>
    BlurController ScreenBlur => field ??= new BlurController(blurTime: 0, waitFrames: 0, material: null, makesRoom);
    int _timesDrawn;

    const int Levels = 3;

    protected override void OnStarted()
    {
        // Taken back in OnDestroyed, so that the screen doesn't go on calling an object that is
        // gone.
        screen.DidRefreshEvent += CountDrawing;
        _module = ModuleOfLevel(1);
        _building = ModuleActionDataContext.CreateRuntimeContext(1, available: true, _module);
        // Both commands only write a text; neither starts a job nor changes the module.
        _building.RegisterCallbacks(ActionDataContext.ActionCommand.Start, () => orderText.Text = "Takes a minute");
        _building.RegisterCallbacks(ActionDataContext.ActionCommand.Instant, () => orderText.Text = "Done at once");
        _building.UpdateRequirements([], []);
        Show(order, _building);
        for (var i = 0; i < watches.Length; i++)
        {
            Show(watches[i], new Watch(watches[i].Name, i));
            // The index counts from zero and the label from one: index 0 reads "Watch 1".
            watches[i].Selected += (value, index) => watch.Text = $"Watch {index + 1}: {value}";
        }

        Show(row, new TextOptionContext { LabelContext = Plain("Commander"), GetCallback = { Callback = static () => "Lark" } });
        var greeting = new ButtonCentralizedOptionContext
        {
            ButtonContext = new GenericButtonContext
            {
                OverrideLabelConfiguration = true,
                MainTextContext = Plain("Greet"), AppearanceType = ButtonAppearanceType.Secondary
            }
        };
        greeting.Callback.Callback += () => orderText.Text = "Hello";
        Show(button, greeting);
    }

    protected override void OnDestroyed()
    {
        screen.DidRefreshEvent -= CountDrawing;
        _module.Dispose();
    }

    /// <summary>Leaves a module alone that has reached its last level.</summary>
    public void Grow()
    {
        // Read before the module is disposed of, as the new one is built from it.
        var level = _module.CurrentLevel + 1;
        _module.Dispose();
        // From level 1 this makes 2. At level 3 the sum is 4 and the limit brings it back to 3, so
        // an equal module takes the old one's place.
        _module = ModuleOfLevel(Math.Min(level, Levels));
        // The context keeps its callbacks and only gets the new module; until this call it still
        // holds the disposed one. The refresh has to follow, so that the order shows the new
        // level.
        _building.UpdateModuleData(_module);
        order.RefreshAppearance();
    }

    /// <summary>Side by side, however far apart they were.</summary>
    public void Moor() => BoxColliderUtils.AdjustDistance(pier, guest, moveParent: false);

    /// <summary>And back. Without a material only those who make room tell of it.</summary>
    public void Blur()
    {
        if (ScreenBlur.IsClear())
            ScreenBlur.SetBlur();
        else
            ScreenBlur.SetClear();
        // SetBlur and SetClear are followed by one tick by hand, because this class has no update
        // that would carry the transition on.
        ScreenBlur.TickBlurTransition();
    }

    /// <summary>Enters it as if the game were there. Nobody else takes part.</summary>
    public void Enter(string section) => Hub.SectionManager.TriggerSectionChange(Enum.Parse<SectionID>(section), null, forcedSectionChange: true);

    public void Raise() => alarm.Raise();

    /// <summary>The clock has got another time, and shows it when it is called.</summary>
    public void CallClock()
    {
        // Rounds up to whole seconds, so 12.3 becomes 13. The new time is bound before the event
        // goes out, and no refresh is asked for here.
        clock.BindDataContext(this, TimeSpan.FromSeconds(Math.Ceiling(Clock.Time)));
        // The payload is the hash of the clock's name, not the name itself, so a listener has to
        // compare hashes.
        new HashedGameEvent("UI/ALERT_APPEAR").Post(ClockName.GetLegacyHashCode());
    }

    static ModuleData ModuleOfLevel(int level)
    {
        // The spec gets one empty entry for each level, so that levels 1 to 3 all have one.
        var spec = new StarbaseSpec();
        for (var i = 0; i < Levels; i++)
            spec.Levels.Add(new StarbaseSpec.Types.Level());
        return new ModuleData(level, spec, 0, null) { UpgradeDuration = 60 };
    }

    /// <summary>
    /// Counts before writing, so the first refresh shows 1.
    /// </summary>
    void CountDrawing(IRefreshHandler handler) => drawn.Text = $"{++_timesDrawn}";

    void Show(Widget widget, object data)
    {
        widget.BindDataContext(this, data);
        widget.RefreshAppearance();
    }

    static LocaleTextContext Plain(string text) => new(text, "") { OverrideBaseIdentifier = true };
}
