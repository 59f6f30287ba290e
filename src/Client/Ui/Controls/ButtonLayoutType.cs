namespace Vantro.Client.UI;

/// <summary>What stands on a button. The values are those of its animator.</summary>
public enum ButtonLayoutType
{
    Unknown = -1,
    LabelOnly, LabelAndIcon, LabelAndTimer, LabelAndCost, IconOnly, CostOnly, IconLabelTimer, IconLabelCost,
    LabelAndGradedCost, GradedCostOnly, IconLabelGradedCost, IconAndTimer, IconAndLabel, LabelProgressAndIcon
}
