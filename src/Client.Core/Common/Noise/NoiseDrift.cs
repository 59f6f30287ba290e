using System.Numerics;

namespace Vantro.Client.Core;

/// <summary>Slow noises along three axes, about 1 high, for what is never quite still. Each begins somewhere else.</summary>
public sealed class NoiseDrift
{
    /// <summary>Brings the sum of two octaves back to a height of 1.</summary>
    const float Norm = 4 / 3f;

    Vector3 _time = new Vector3(Chance.Source.NextSingle(), Chance.Source.NextSingle(), Chance.Source.NextSingle()) * -10000;

    /// <param name="frequency">How far the noise goes in a second.</param>
    public Vector3 Next(float frequency, int octaves)
    {
        _time += new Vector3(Clock.Delta * frequency);
        return new Vector3(Fbm(_time.X, octaves), Fbm(_time.Y, octaves), Fbm(_time.Z, octaves)) * Norm;
    }

    static float Fbm(float x, int octaves)
    {
        var (sum, weight) = (0f, 0.5f);
        for (; octaves > 0; octaves--)
        {
            sum += weight * Perlin.Noise(new Vector3(x, 0, 0));
            weight /= 2;
            x *= 2;
        }

        return sum;
    }
}
