using System;
using System.Collections.Generic;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Frame;

[Collection("engine")]
public sealed class GraphTests : IDisposable
{
    private static readonly List<string> Seen = [];
    private static Work? running;

    private readonly SceneObject agent;
    private readonly Blackboard board;

    public GraphTests()
    {
        Loop.Begin(new SteppedTime());
        Seen.Clear();
        agent = new SceneObject("agent");
        board = agent.AddComponent<Blackboard>();
    }

    public void Dispose() => Loop.End();

    [Fact]
    public void Steps_run_one_after_another_and_read_the_blackboard_at_each_use()
    {
        var graph = BehaviourGraph.Of(new SelectorNode
        {
            Children =
            [
                new SequenceNode { Children = [new IsSet { Name = BlackboardParameter<string>.To("who") }, new Work { Text = "never" }] },
                new SequenceNode { Children = [new Work { Text = "one" }, new Work { Tag = "two", Text = BlackboardParameter<string>.To("who") }] },
            ],
        });
        bool? result = null;
        var run = graph.Start(board, board, r => result = r);
        Assert.Equal(["start one"], Seen);
        running!.Finish(true);
        board.SetValue("who", "Ada");
        Loop.Step(0.1f);
        Assert.Equal(["start one", "stop one", "start Ada"], Seen);
        Assert.Same(running, run.Find("two"));
        running.Finish(true);
        Loop.Step(0.1f);
        Assert.True(result);

        // A second run has nodes of its own, and an interrupted step is told.
        graph.Start(board, board, r => result = r).Stop();
        Assert.False(result);
        Assert.Equal("stop never", Seen[^1]);

        result = null;
        graph.Start(board, board, r => result = r);
        agent.SetActive(false);
        Assert.False(result);
    }

    [Fact]
    public void Steps_run_side_by_side_and_again_until_one_fails()
    {
        var both = new ParallelNode { Children = [new Work { Tag = "left", Text = "left" }, new Work { Tag = "right", Text = "right" }] };
        bool? result = null;
        var run = BehaviourGraph.Of(new RepeatNode { UntilFailure = true, Children = [both] }).Start(board, board, r => result = r);

        End("right", true);
        End("left", true);
        Loop.Step(0.1f);
        Assert.Equal(["start left", "start right", "stop right", "stop left", "start left", "start right"], Seen);

        End("left", false);
        Assert.True(result);
        Assert.Equal("stop right", Seen[^1]);

        void End(string tag, bool success)
        {
            ((Work)run.Find(tag)!).Finish(success);
            Loop.Step(0.1f);
        }
    }

    [Fact]
    public void A_variable_can_stand_for_a_property_and_a_broken_step_fails_alone()
    {
        var owner = agent.AddComponent<GraphOwner>();
        board.AddVariable("Enabled", typeof(bool)).BindToProperty(owner, "Enabled");
        Assert.True(board.GetValue<bool>("Enabled"));
        board.SetValue("Enabled", false);
        Assert.False(owner.Enabled);
        Assert.False(board.AddVariable("x", typeof(int)).BindToProperty(owner, "Nothing"));

        var errors = new List<string>();
        Action<LogKind, string, Exception?> hear = (_, text, _) => errors.Add(text);
        Log.Received += hear;
        bool? result = null;
        BehaviourGraph.Of(new Work()).Start(board, board, r => result = r);
        Log.Received -= hear;
        Assert.False(result);
        Assert.Contains("no text", Assert.Single(errors));
    }

    private sealed class IsSet : ConditionTask
    {
        [Stored] public BlackboardParameter<string> Name = "";

        protected override bool OnCheck() => !string.IsNullOrEmpty(Name.Value);
    }

    private sealed class Work : ActionTask
    {
        [Stored] public BlackboardParameter<string> Text = "";

        public void Finish(bool success) => EndAction(success);

        protected override string? OnInit() => Text.Value == "" ? "there is no text." : null;

        protected override void OnExecute()
        {
            running = this;
            Seen.Add($"start {Text.Value}");
        }

        protected override void OnStop() => Seen.Add($"stop {Text.Value}");
    }
}
