using System;
using System.Collections.Generic;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vantro.Engine;

/// <summary>The running components that take part in a frame. Only those that override a step are called for it.</summary>
internal static class FrameSteps
{
    private static readonly ConditionalWeakTable<Type, Traits> Known = [];
    private static readonly StepList Updates = new(Behaviour.Hooks.Updated);
    private static readonly StepList LateUpdates = new(Behaviour.Hooks.LateUpdated);
    private static readonly List<Behaviour> Starting = [];

    public static void Add(Behaviour b, bool started)
    {
        var traits = Known.GetValue(b.GetType(), static t => new Traits(t));
        if (!started)
        {
            Starting.Add(b);
        }

        if (traits.Updates)
        {
            Updates.Add(b, traits.Order);
        }

        if (traits.LateUpdates)
        {
            LateUpdates.Add(b, traits.Order);
        }
    }

    public static void Remove(Behaviour b)
    {
        Updates.Remove(b);
        LateUpdates.Remove(b);
    }

    public static void Update()
    {
        for (var i = 0; i < Starting.Count; i++)
        {
            Starting[i].Start();
        }

        Starting.Clear();
        Updates.Run();
    }

    public static void LateUpdate() => LateUpdates.Run();

    public static void Clear()
    {
        Starting.Clear();
        Updates.Clear();
        LateUpdates.Clear();
    }

    private sealed class Traits(Type type)
    {
        public readonly int Order = type.GetCustomAttribute<ExecutionOrderAttribute>()?.Order ?? 0;
        public readonly bool Updates = Overrides(type, Behaviour.Hooks.Update);
        public readonly bool LateUpdates = Overrides(type, Behaviour.Hooks.LateUpdate);

        private static bool Overrides(Type type, string hook) =>
            type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public)!.DeclaringType != typeof(Behaviour);
    }

    /// <summary>Components in their order. What joins while the list runs is called from the next frame on.</summary>
    private sealed class StepList(Action<Behaviour> step)
    {
        private readonly List<(int Order, Behaviour? Behaviour)> members = [];
        private readonly List<(int Order, Behaviour Behaviour)> joining = [];
        private readonly HashSet<int> present = [];
        private bool hasGaps;

        public void Add(Behaviour b, int order)
        {
            if (present.Add(b.InstanceId))
            {
                joining.Add((order, b));
            }
        }

        public void Remove(Behaviour b)
        {
            if (!present.Remove(b.InstanceId))
            {
                return;
            }

            var at = members.FindIndex(m => ReferenceEquals(m.Behaviour, b));
            if (at >= 0)
            {
                members[at] = (members[at].Order, null);
                hasGaps = true;
            }
            else
            {
                joining.RemoveAll(m => ReferenceEquals(m.Behaviour, b));
            }
        }

        public void Run()
        {
            Settle();
            for (var i = 0; i < members.Count; i++)
            {
                if (members[i].Behaviour is { } b)
                {
                    Guard.Run(b, step);
                }
            }
        }

        public void Clear()
        {
            members.Clear();
            joining.Clear();
            present.Clear();
        }

        private void Settle()
        {
            if (hasGaps)
            {
                members.RemoveAll(static m => m.Behaviour is null);
                hasGaps = false;
            }

            foreach (var (order, b) in joining)
            {
                var at = members.Count;
                while (at > 0 && members[at - 1].Order > order)
                {
                    at--;
                }

                members.Insert(at, (order, b));
            }

            joining.Clear();
        }
    }
}
