namespace Vantro.Orvex.Universe;

/// <summary>Says which light has the colour of the star.</summary>
public class StarLightProperties : Behaviour
{
    [Stored] Light _useFromLight;

    public Light SourceLight => _useFromLight;
}
