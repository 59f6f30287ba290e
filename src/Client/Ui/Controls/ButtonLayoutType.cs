namespace Vantro.Client.UI;

/// <summary>The animator of a button knows them by these numbers.</summary>
public enum ButtonLayoutType
{
    Unknown = -1,
    LabelOnly, LabelAndIcon, LabelAndTimer, LabelAndCost, IconOnly, CostOnly, IconLabelTimer, IconLabelCost, LabelAndGradedCost, GradedCostOnly,
    IconLabelGradedCost, IconAndTimer, IconAndLabel, LabelProgressAndIcon
}
