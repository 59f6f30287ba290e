using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>Named states that transitions join. It starts in the first one.</summary>
public sealed class StatesLayer : AnimatorLayer
{
    [Stored] public AnimatorState[] States = [];

    /// <summary>Earlier ones win; those from one state come before those from all.</summary>
    [Stored] public AnimatorTransition[] Transitions = [];

    [Stored] public AnimatorGroup[] Groups = [];

    internal override IReadOnlyList<AnimatorGroup> StateGroups => Groups;

    internal override IReadOnlyList<AnimatorState> MakeStates() => States;

    internal override IReadOnlyList<AnimatorTransition> MakeTransitions() => Transitions;
}
