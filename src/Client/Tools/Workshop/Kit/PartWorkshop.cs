/*
 * Feeds made-up data to a few widgets and offers public methods that set off what they react to.
 * OnStarted binds an order with two commands, a row of text and a button, whose callbacks write
 * into orderText, so that a click can be seen to arrive. Blur, Enter, Raise and CallClock each
 * stand for an outside cause. The workshop passes itself as the provider with each binding, and
 * counts how often the screen refreshes.
 */
using System;
using Vantro.Client.Core;
using Vantro.Client.Core.Collections;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.GameSettings;
using Vantro.Orvex.LoadingScreen;

namespace Vantro.Client.Tools;

/// <summary>Calls those parts of the kit that answer to somebody else: an event, a request, a setting.</summary>
public sealed class PartWorkshop : Behaviour, IDataContextProvider
{
    const string ClockName = "clock";

    [Stored] CanvasController screen = null!;
    [Stored] Label drawn = null!;
    [Stored] RuntimeEvent alarm = null!;
    [Stored] TimeDisplayWidget clock = null!;
    [Stored] ActionButtonsWidget order = null!;
    [Stored] Label orderText = null!;
    [Stored] TextOptionWidget row = null!;
    [Stored] ButtonCentralizedOptionWidget button = null!;

    [Stored] CanvasGroupRuntimeSet makesRoom = null!;

    BlurController _blur = null!;
    int _timesDrawn;

    protected override void OnCreated() => _blur = new BlurController(blurTime: 0, waitFrames: 0, material: null, makesRoom);

    protected override void OnStarted()
    {
        screen.DidRefreshEvent += CountDrawing;
        // The 60 seconds are the minute that the Start callback speaks of.
        var repair = ActionDataContext.CreateRuntimeContext(1, available: true, duration: 60);
        repair.RegisterCallbacks(ActionDataContext.ActionCommand.Start, () => orderText.Text = "Takes a minute");
        repair.RegisterCallbacks(ActionDataContext.ActionCommand.Instant, () => orderText.Text = "Done at once");
        repair.UpdateStatusSimple(available: true);
        Show(order, repair);
        Show(row, new TextOptionContext { LabelContext = Plain("Commander"), GetCallback = { Callback = static () => "Lark" } });
        var greeting = new ButtonCentralizedOptionContext { ButtonContext = new GenericButtonContext { OverrideLabelConfiguration = true, MainTextContext = Plain("Greet"), AppearanceType = ButtonAppearanceType.Secondary } };
        greeting.Callback.Callback += () => orderText.Text = "Hello";
        Show(button, greeting);
    }

    /// <summary>
    /// The event belongs to the screen, which would otherwise keep calling a workshop that is gone.
    /// </summary>
    protected override void OnDestroyed() => screen.DidRefreshEvent -= CountDrawing;

    /// <summary>And back. Without a material only those who make room tell of it.</summary>
    public void Blur()
    {
        if (_blur.IsClear())
            _blur.SetBlur();
        else
            _blur.SetClear();
        // Ticked by hand, once for each switch: blur time and waiting frames are both 0, so there
        // is no transition to follow over several frames.
        _blur.TickBlurTransition();
    }

    /// <summary>As if the game were there. Nobody else takes part.</summary>
    public void Enter(string section) => Hub.SectionManager.TriggerSectionChange(Enum.Parse<SectionID>(section), null, forcedSectionChange: true);

    public void Raise() => alarm.Raise();

    /// <summary>The clock has got another time, and shows it when it is called.</summary>
    public void CallClock()
    {
        // Rounded up to whole seconds: 12.3 becomes 13. Unlike Show, this asks for no refresh; the
        // event posted next, addressed by the hash of ClockName, is what calls the clock.
        clock.BindDataContext(this, TimeSpan.FromSeconds(Math.Ceiling(Clock.Time)));
        Hub.Events.EventMessenger.PostEvent(new HashedGameEvent("UI/ALERT_APPEAR"), ClockName.GetLegacyHashCode());
    }

    void CountDrawing(IRefreshHandler handler) => drawn.Text = $"{++_timesDrawn}";

    void Show(Widget widget, object data)
    {
        // Binding comes first, so that the refresh draws the new data.
        widget.BindDataContext(this, data);
        widget.RefreshAppearance();
    }

    static LocaleTextContext Plain(string text) => new(text, "") { OverrideBaseIdentifier = true };
}
