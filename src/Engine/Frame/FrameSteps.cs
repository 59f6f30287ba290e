using System;
using System.Collections.Generic;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vantro.Engine;

/// <summary>The running components that take part in a frame. Only those that override a step are called for it.</summary>
internal static class FrameSteps
{
    private static readonly ConditionalWeakTable<Type, Traits> Known = [];
    private static readonly StepList FixedUpdates = new(Behaviour.Hooks.FixedUpdated, static b => ref b.FixedUpdateTicket);
    private static readonly StepList Updates = new(Behaviour.Hooks.Updated, static b => ref b.UpdateTicket);
    private static readonly StepList LateUpdates = new(Behaviour.Hooks.LateUpdated, static b => ref b.LateUpdateTicket);
    private static readonly List<Behaviour> Starting = [];

    public static void Add(Behaviour b, bool started)
    {
        var traits = Known.GetValue(b.GetType(), static t => new Traits(t));
        if (!started)
        {
            Starting.Add(b);
        }

        if (traits.FixedUpdates)
        {
            FixedUpdates.Add(b, traits.Order);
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
        FixedUpdates.Remove(b);
        Updates.Remove(b);
        LateUpdates.Remove(b);
    }

    public static void Update()
    {
        for (var steps = Clock.TakeFixedSteps(); steps > 0; steps--)
        {
            FixedUpdates.Run();
        }

        Updates.Run();
    }

    public static void LateUpdate() => LateUpdates.Run();

    public static void Clear()
    {
        Starting.Clear();
        FixedUpdates.Clear();
        Updates.Clear();
        LateUpdates.Clear();
    }

    /// <summary>Runs before each list, since each can bring new components to life, and none is called before it was started.</summary>
    private static void StartAll()
    {
        for (var i = 0; i < Starting.Count; i++)
        {
            Starting[i].Start();
        }

        Starting.Clear();
    }

    private sealed class Traits(Type type)
    {
        public readonly int Order = type.GetCustomAttribute<ExecutionOrderAttribute>()?.Order ?? 0;
        public readonly bool FixedUpdates = Overrides(type, Behaviour.Hooks.FixedUpdate);
        public readonly bool Updates = Overrides(type, Behaviour.Hooks.Update);
        public readonly bool LateUpdates = Overrides(type, Behaviour.Hooks.LateUpdate);

        private static bool Overrides(Type type, string hook) =>
            type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public)!.DeclaringType != typeof(Behaviour);
    }

    private delegate ref int TicketOf(Behaviour b);

    /// <summary>
    /// Components in their order. What joins while the list runs is called from the next frame on. A member's place holds
    /// as long as the component has its ticket, so that leaving needs no search.
    /// </summary>
    private sealed class StepList(Action<Behaviour> step, TicketOf ticketOf)
    {
        private readonly List<Member> members = [];
        private readonly List<Member> joining = [];
        private Predicate<Member>? isOut;
        private int lastTicket;
        private bool hasGaps;

        public void Add(Behaviour b, int order)
        {
            ref var ticket = ref ticketOf(b);
            if (ticket == 0)
            {
                ticket = ++lastTicket;
                joining.Add(new(order, b, ticket));
            }
        }

        public void Remove(Behaviour b)
        {
            ref var ticket = ref ticketOf(b);
            hasGaps |= ticket != 0;
            ticket = 0;
        }

        public void Run()
        {
            StartAll();
            Settle();
            foreach (ref readonly var m in CollectionsMarshal.AsSpan(members))
            {
                if (IsIn(m))
                {
                    Guard.Run(m.Behaviour, step);
                }
            }
        }

        public void Clear()
        {
            members.Clear();
            joining.Clear();
        }

        private void Settle()
        {
            if (hasGaps)
            {
                members.RemoveAll(isOut ??= m => !IsIn(m));
                hasGaps = false;
            }

            foreach (var m in joining)
            {
                if (!IsIn(m))
                {
                    continue;
                }

                var at = members.Count;
                while (at > 0 && members[at - 1].Order > m.Order)
                {
                    at--;
                }

                members.Insert(at, m);
            }

            joining.Clear();
        }

        private bool IsIn(in Member m) => ticketOf(m.Behaviour) == m.Ticket;

        private readonly record struct Member(int Order, Behaviour Behaviour, int Ticket);
    }
}
