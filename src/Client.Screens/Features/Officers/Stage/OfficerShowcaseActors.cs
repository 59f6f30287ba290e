namespace Vantro.Orvex.Officers;

/// <summary>Who and what stands on the stage of an officer. The effects are one for models and one for painted figures.</summary>
public enum OfficerShowcaseActors
{
    Backdrop, Officer, Camera, PromoteVFX, LevelUpVFX, PromoteVFX2D, LevellUpVFX2D
}
