using System;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Vantro.Engine.Input;
using Xunit;

namespace Orvex.Engine.Tests.Input;

[Collection("engine")]
public sealed class ActionTests : IDisposable
{
    public ActionTests() => Loop.Begin(new SteppedTime());

    public void Dispose() => Loop.End();

    [Fact]
    public void A_key_that_the_player_chose_takes_the_place_of_the_authored_one_and_is_kept()
    {
        var (actions, chat) = NewActions();
        var heard = 0;
        chat.Performed += _ => heard++;
        chat.Enable();
        Tap(Key.C);
        Assert.Equal(1, heard);

        string? chosen = null;
        using var capture = new KeyCapture().Exclude("<Keyboard>/leftShift");
        capture.Completed += path => chosen = path;
        capture.Start();
        Tap(Key.LeftShift);
        Assert.Null(chosen);
        Tap(Key.F1);
        Tap(Key.F2);
        Assert.Equal("<Keyboard>/f1", chosen);

        chat.Bindings[0].OverridePath = chosen;
        Tap(Key.C);
        Assert.Equal(1, heard);
        Tap(Key.F1);
        Assert.Equal(2, heard);

        var saved = actions.SaveOverrides();
        var (later, laterChat) = NewActions();
        later.LoadOverrides(saved);
        Assert.Equal("<Keyboard>/f1", laterChat.Bindings[0].EffectivePath);
        later.RemoveOverrides();
        Assert.Equal("<Keyboard>/c", laterChat.Bindings[0].EffectivePath);
        Assert.Equal("""{"bindings":[]}""", later.SaveOverrides());
    }

    /// <summary>A French keyboard gives them only with shift.</summary>
    [Fact]
    public void Keys_of_the_upper_row_are_called_by_their_digits()
    {
        var usual = Keyboard.DisplayName;
        Keyboard.DisplayName = static key => key switch { Key.Digit1 => "&", Key.Q => "A", _ => key.ToString() };
        try
        {
            Assert.Equal(("1", "A"), (ControlPath.DisplayName("<Keyboard>/1"), ControlPath.DisplayName("<Keyboard>/q")));
        }
        finally
        {
            Keyboard.DisplayName = usual;
        }
    }

    private static (InputActions, InputAction) NewActions()
    {
        var chat = new InputAction { Name = "chat", Bindings = [new InputBinding { Path = "<Keyboard>/c" }] };
        var actions = SettingsAsset.Create<InputActions>();
        actions.Set([chat]);
        return (actions, chat);
    }

    private static void Tap(Key key)
    {
        InputQueue.Push(InputEvent.KeyDown(key));
        InputQueue.Push(InputEvent.KeyUp(key));
        Loop.Step(0.1f);
        Loop.Step(0.1f);
    }
}
