using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Drevaner;

/// <summary>How far a patron has got with one of the trees, in skills.</summary>
public class DrevanerShowcaseSkillTreeContext(ResearchTreeSpec skillTree) : IProgressData
{
    const long EmptyCell = -1;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public ResearchTreeSpec SkillTree { get; } = skillTree;
    public int CurrentProgress { get; set; }

    /// <summary>Whether there is something to learn now.</summary>
    public bool RequirementsMet { get; set; }

    /// <summary>Whether the player can pay for it as well.</summary>
    public bool ResourcesMet { get; set; }
    public bool Locked { get; set; }

    /// <summary>What each research project teaches.</summary>
    public Dictionary<long, CommanderSkillSpec> CommanderSkillSpecs { get; } = [];

    public double MinValue => 0;
    public double MaxValue { get; } = skillTree.Projects.Count(static id => id != EmptyCell);
    public double CurrentValue => MaxValue == 0 ? 0 : CurrentProgress / MaxValue;
    public double NormalizedValue => CurrentValue;
    public ProgressDataDisplayType Display => ProgressDataDisplayType.Percentage;

    public bool Equals(IProgressData? other) =>
        other != null && other.CurrentValue == CurrentValue && other.NormalizedValue == NormalizedValue && other.MinValue == 0 && other.MaxValue == MaxValue;

    public override bool Equals(object? other) => other is IProgressData progress && Equals(progress);
    public override int GetHashCode() => System.HashCode.Combine(CurrentValue, MaxValue);
}
