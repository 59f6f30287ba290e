using System;
using Orvex.Game.Tests.Bench;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What developers read and change of the account that a device stores.</summary>
[Collection("one client")]
public sealed class StoredAccountTests : IDisposable
{
    private readonly PlayBench _bench = new("Account");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AnAccountIsChangedSavedAndTakenToAnotherDevice()
    {
        Await("Load failed");
        Write("Email", "lark@players.example");
        Write("AuthSource", "e-mail");
        Write("UserId", "lark-7");
        Write("ServerInstanceId", "42");
        var marked = Field("UserId").Label!.Color;
        Press("SAVE", "Save successful");
        Assert.NotEqual(marked, Field("UserId").Label!.Color);
        Press("EXPORT", "Export successful");
        Press("RESET", "Reset successful");
        Assert.Equal(("", "0"), (Field("Email").Text, Field("ServerInstanceId").Text));
        Press("IMPORT", "Import successful");
        Assert.Equal(("lark@players.example", "42"), (Field("Email").Text, Field("ServerInstanceId").Text));

        _bench.Restart("Account");
        Await("Load successful");
        Assert.Equal(("lark-7", "42"), (Field("UserId").Text, Field("ServerInstanceId").Text));
        Press("CLEAR", "Clear successful");
        Press("LOAD", "Load failed");
    }

    private TextField Field(string name) => _bench.Find("box/" + name).GetComponentInChildren<TextField>()!;

    private void Write(string field, string text)
    {
        _bench.Click("box/" + field);
        _bench.Type(text);
        _bench.Press(Key.Enter);
    }

    private void Press(string button, string answer)
    {
        _bench.ClickText(button);
        Await(answer);
    }

    private void Await(string answer)
    {
        _bench.StepUntil(() => _bench.Shows("box/message") && _bench.TextOf("box/message") == answer);
        _bench.Pass(1);
    }
}
