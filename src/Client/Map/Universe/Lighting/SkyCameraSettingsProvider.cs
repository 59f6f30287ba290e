namespace Vantro.Orvex.Universe;

/// <summary>Gives an arrangement of the universe its own light.</summary>
public class SkyCameraSettingsProvider : Behaviour
{
    [Stored] public SkyCameraSettings Settings;
}
