using System;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Chat;
using Vantro.Orvex.Emojis;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class EmojiTests : IDisposable
{
    private readonly PlayBench _bench = new("Emojis");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void SmilesAndCodesBecomeEmojiWhileTheyAreTyped()
    {
        _bench.Pass(2);
        _bench.Click("line");
        Assert.Equal("🙂 ", Typed(":) "));
        Assert.Equal("a:) ", Typed("a:) "));
        Assert.Equal("go 🚀", Typed("go :rocket:"));
        Assert.Equal(":nothing:", Typed(":nothing:"));

        // What is offered for a code that was begun, enter takes; the next one sends.
        Assert.Equal("hi :hea", Typed("hi :hea"));
        _bench.Press(Key.Enter);
        Assert.Equal("hi 😍", Line);
        _bench.Press(Key.Enter);
        Assert.Equal("", Line);
        Assert.Equal("😍", EmojiManager.Instance.RecentEmojis[0].Unicode);

        // Any emoji can be picked from the list of all, behind those used last.
        _bench.Click("toggle");
        _bench.Pass(1);
        Assert.Equal("😍", Scenes.FindAll<EmojiButtonWidget>()[0].Context.Emoji);
        _bench.Click("line");
        Typed("to the ");
        _bench.Click("search");
        _bench.Type("star");
        _bench.Step();
        _bench.Click(Assert.Single(Scenes.FindAll<EmojiButtonWidget>(), static button => button.Context != null));
        Assert.Equal("to the ⭐", Line);
    }

    [Theory]
    [InlineData("a 👍🏽 b 👍🏽 🇫🇷", "👍🏽 🇫🇷")]
    [InlineData("1 👩‍🚀 ❤️ ⭐ #", "👩‍🚀 ❤️ ⭐")]
    [InlineData("no sign: 12 é — ©", "")]
    public void EachEmojiOfATextIsFoundOnce(string text, string found) => Assert.Equal(found, string.Join(' ', EmojiInputHelper.GetEmojisFromText(text)));

    private string Line => Field.Text;

    private TextField Field => _bench.Find("line").GetComponent<TextField>()!;

    private string Typed(string text)
    {
        Field.Text = "";
        _bench.Type(text);
        return Line;
    }
}
