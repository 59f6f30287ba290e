using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Vantro.Client.Tests.Core;
using Vantro.Client.Tools;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;

namespace Vantro.Client.Tests.Ui;

public sealed class DevConsoleTests : EngineTest
{
    readonly Tried _tried = new SceneObject("thing").AddComponent<Tried>();
    readonly SceneObject _console = AuthoredScreen.Make("""
        <Object at="fill">
          <DevConsoleController input="#line" populator="#answers" autoSuggestController="#members" clearButton="#button" goBackInHistoryButton="#button" goForwardInHistoryButton="#button" />
          <Object name="answers" at="fill"><Label /><DevConsolePopulator logText="." /></Object>
          <Object name="members" at="fill"><ScrollView content="#list" viewport="#members" verticalBar="-" /><AutoSuggestController autoSuggestContentArea="#list" autoSuggestPrefab="#member" scroller="." /><Object name="list" at="fill" /></Object>
          <Object name="line" at="fill"><TextField label="-" placeholder="-" /><DevConsoleInput inputField="." /></Object>
          <Object name="button" at="fill"><Button /></Object>
          <Object name="member" at="fill" active="false"><Label /><Button /><AutoSuggestItem itemName="." itemButton="." foregroundImage="." /></Object>
        </Object>
        """);

    public DevConsoleTests()
    {
        var typed = new SceneObject("typed").AddComponent<TextField>();
        (typed.Content, typed.Text) = (TextContent.Password, "swordfish");
    }

    DevConsoleInput Input => _console.GetComponentInChildren<DevConsoleInput>()!;
    string LastAnswer => _console.GetComponentInChildren<DevConsolePopulator>()!.GetComponent<Label>()!.Text.Split('\n')[0];

    [Theory]
    [InlineData("thing.tried.count = 7", "Field with name \"count\" and type \"System.Int32\" has been set to value \"7\"", 7)]
    [InlineData("Thing.Tried.Drawn = 3", "Property with name \"Drawn\" and type \"System.Int32\" has been set to value \"3\"")]
    [InlineData("Thing.Tried.Speed = 2.5", "Property with name \"Speed\" and type \"System.Single\" has been set to value \"2.5\"")]
    [InlineData("thing.Tried.Say(3, ho)", "Method with name \"Say\" has a return value of \"ho3\"", 4)]
    [InlineData("thing.Tried.Say(3, 2.5 h)", "Method with name \"Say\" has a return value of \"2.5 h3\"", 4)]
    [InlineData("thing.Tried.word = two words", "Field with name \"word\" and type \"System.String\" has been set to value \"two words\"")]
    [InlineData("thing.Tried.password", "Field with name \"password\" and type \"System.String\" has a value of \"***\"")]
    [InlineData("thing.Tried.headers.get_Item(X-Api-Key)", "Method with name \"get_Item\" has a return value of \"***\"")]
    [InlineData("thing.Tried.word = thing", "Field with name \"word\" and type \"System.String\" has been set to value \"thing\"")]
    [InlineData("thing.Tried.Place.X = 5", "Field with name \"X\" and type \"System.Single\" has been set to value \"5\"", 5)]
    [InlineData("thing.Tried.Fixed.X = 5", "Field with name \"X\" and type \"System.Single\" has a value of \"0\"")]
    [InlineData("typed.TextField.Text", "Property with name \"Text\" and type \"System.String\" has a value of \"***\"")]
    [InlineData("thing.Tried.word = thing.Tried.password", "Field with name \"word\" and type \"System.String\" has been set to value \"***\"")]
    [InlineData("thing.Tried.Say(3)", "\"Say\" has \"2\" parameters, but you have given \"1\"")]
    [InlineData("thing.Tried.Fail()", "Fail(): broken")]
    [InlineData("thing.Tried.count = many", "Conversion error: The input string 'many' was not in a correct format.")]
    [InlineData("thing.Tried.nothing", "Invalid command or null value encountered: nothing")]
    [InlineData("thing.Tried?", "Templates fill none of its fields.")]
    [InlineData("nobody.Tried", "No gameobject found with name \"nobody\"")]
    [InlineData("thing.Tried.count = 2 = 3", "Invalid Command: More than one instance of \"=\" found.")]
    public void ALineReadsChangesAndCalls(string line, string answer, int count = 1)
    {
        Input.ValueChangedCallback(line);
        Assert.Equal((1, 1f, ""), (_tried.count, _tried.Speed, LastAnswer));
        Input.EndEditCallback(line);
        Assert.Equal((answer, count), (LastAnswer, _tried.count));
    }

    [Fact]
    public void WhatALineLeadsToIsListedAndCanBeGoneOnWith()
    {
        Input.ValueChangedCallback("thing.Tried");
        Step();
        var members = _console.GetComponentsInChildren<AutoSuggestItem>().Select(static item => item.GetComponent<Label>()!.Text).ToList();
        Assert.Contains("count", members);
        Assert.Contains("Speed", members);
        Assert.Contains("Fail()", members);
    }

    [Theory]
    [InlineData("thi", "thing")]
    [InlineData("thing.tri", "thing.Tried")]
    [InlineData("thing.Tried.sp", "thing.Tried.Speed")]
    [InlineData("thing.Tried", "thing.Tried.count")]
    [InlineData("thing.Tried.fai", "thing.Tried.Fail()")]
    public void ABegunWordIsEndedByTheFirstSuggestion(string begun, string ended)
    {
        var line = _console.GetComponentInChildren<TextField>()!;
        line.Text = begun;
        Input.ValueChangedCallback(begun);
        Input.ParseAutoCorrectText(_console.GetComponentInChildren<DevConsoleController>()!.FirstSuggestion!);
        Assert.Equal(ended, line.Text);
        Assert.NotEqual("Fail(): broken", LastAnswer);
    }

    public sealed class Tried : Behaviour
    {
        public int count = 1;
        public string word = "";
        public string password = "hunter2";
        public Dictionary<string, string> headers = new() { ["X-Api-Key"] = "hunter2" };

        public float Speed { get; set; } = 1;

        int drawn;
        public int Drawn { get => drawn; set => drawn = value; }

        /// <summary>A structure: whoever changes a copy of it has changed nothing.</summary>
        public Vector2 Place { get => new(count, 0); set => count = (int)value.X; }
        public Vector2 Fixed => default;

        public string Say(int number, string word)
        {
            count += number;
            return word + number;
        }

        public void Fail() => throw new System.InvalidOperationException("broken");
    }
}
