using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>A part of an animator that is in one state at a time. Its kinds are short forms of <see cref="StatesLayer"/>.</summary>
public abstract class AnimatorLayer
{
    [Stored] public string Name = "";

    /// <summary>Share of its values; the first layer counts in full whatever this says.</summary>
    [Stored] public float Weight = 1;

    /// <summary>The name to use when none is given.</summary>
    internal virtual string DefaultName => "Base";

    internal string FullName => Name.Length > 0 ? Name : DefaultName;

    /// <summary>The parameters that the layer brings with it.</summary>
    internal virtual IEnumerable<AnimatorParameter> Parameters => [];

    internal virtual IReadOnlyList<AnimatorGroup> StateGroups => [];

    /// <summary>The first state is where the layer starts.</summary>
    internal abstract IReadOnlyList<AnimatorState> MakeStates();

    internal abstract IReadOnlyList<AnimatorTransition> MakeTransitions();
}
