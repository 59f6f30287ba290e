namespace Vantro.Orvex.Tutorial;

/// <summary>How the tutorial finds the tabs of a bar: by this prefix and their place.</summary>
public class TutorialTabConfiguration : Behaviour
{
    [Stored] public string IdPrefix = "";
    [Stored] public TutorialMaskSettings MaskSettings;
}
