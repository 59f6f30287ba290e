namespace Vantro.Orvex.Officers;

/// <summary>Which of the player's resources stand above a screen about officers.</summary>
public enum ResourceBarBehaviour
{
    /// <summary>The screen says it itself.</summary>
    Ignore = -1,
    HudDefault, SectionDefault,

    /// <summary>Shows the resources that the next rank of the selected officer costs.</summary>
    SectionOverride
}
