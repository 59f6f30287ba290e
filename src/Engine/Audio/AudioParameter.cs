namespace Vantro.Engine;

/// <summary>Lets a named number of the game decide how loud and how high the part of its object sounds.</summary>
public sealed class AudioParameter : Behaviour
{
    [Stored] private string parameter = "";
    [Stored] private Curve loudness = Curve.Constant(1);
    [Stored] private Curve speed = Curve.Constant(1);

    public string Parameter => parameter;

    public void Set(float value)
    {
        if (GetComponent<AudioComponent>() is { } part)
        {
            (part.Loudness, part.Speed) = (loudness.At(value), speed.At(value));
        }
    }
}
