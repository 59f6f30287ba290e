namespace Vantro.Orvex.Alliances;

/// <summary>A level of the alliance and what it brings.</summary>
public class AlliancePerkListWidgetContext
{
    /// <summary>Where it stands in the drawn ladder.</summary>
    public enum TreeStructure
    {
        Root, Branch, Top
    }

    public int Level;
    public bool DisableHelpLimitText;
    public required AllianceLevelSpec LevelDetail;
    public TreeStructure TreeDisplay;

    /// <summary>The alliance is at this level.</summary>
    public bool IsCurrent;

    /// <summary>The alliance is beyond this level.</summary>
    public bool IsComplete;
    public bool ShouldShowCompleteAnimation;
}
