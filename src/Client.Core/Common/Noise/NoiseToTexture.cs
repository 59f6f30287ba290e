/*
 * Turns a generator's noise into colours and textures in two steps. GeneratePlanar or
 * GenerateSpherical, called with bounds, first fills the shared sample grid through Fill; then
 * FillTexture, FillNormalPixels or the methods that wrap them read it through Paint. Each fill
 * overwrites the last, and before the first one the grid holds zeros, which paint as one even
 * colour.
 */
using System;
using System.Numerics;

namespace Vantro.Client.Core;

/// <summary>Samples noise over a rectangle or a part of a sphere, and makes pictures of it.</summary>
public partial class NoiseToTexture
{
    const string TextureName = "NoiseToTexture(Generated)";

    // The normals at the rim need samples beyond it.
    const int Border = 1;

    readonly int _width;
    readonly int _height;
    readonly float[,] _samples;
    readonly BillowNoiseGenerator _generator;

    public NoiseToTexture(int width, int height, BillowNoiseGenerator generator)
    {
        (_width, _height, _generator) = (width, height, generator);
        _samples = new float[width + 2 * Border, height + 2 * Border];
    }

    public double GeneratePlanar(double x, double y) => _generator.GetValue(x, 0, y);

    /// <summary>Seamless, the picture's opposite edges fit together.</summary>
    public void GeneratePlanar(double left, double right, double top, double bottom, bool isSeamless)
    {
        Check(right > left && bottom > top, "Invalid right/left or bottom/top combination");
        var (width, height) = (right - left, bottom - top);
        Fill(left, right, top, bottom, (x, z) =>
        {
            if (!isSeamless)
                return GeneratePlanar(x, z);

            // Opposite edges both get the far edge's noise: from 0 to 4, x = 0 has a blend of 1
            // and takes the noise at 4, and x = 4 has a blend of 0 and takes the same. Between
            // them, x = 1 mixes 1/4 of the noise at 1 with 3/4 of that at 5.
            var (xBlend, zBlend) = (1 - (x - left) / width, 1 - (z - top) / height);
            return NoiseUtils.InterpolateLinear(
                NoiseUtils.InterpolateLinear(GeneratePlanar(x, z), GeneratePlanar(x + width, z), xBlend),
                NoiseUtils.InterpolateLinear(GeneratePlanar(x, z + height), GeneratePlanar(x + width, z + height), xBlend),
                zBlend);
        });
    }

    /// <summary>Takes a place on a sphere of radius 1, in degrees.</summary>
    public double GenerateSpherical(double lat, double lon)
    {
        var (latitude, longitude) = (double.DegreesToRadians(lat), double.DegreesToRadians(lon));
        // The circle of a latitude shrinks towards the poles: its radius is 1 at 0 degrees and 0.5
        // at 60. Longitudes 0 and 360 meet, so a full turn needs no blending.
        var radius = Math.Cos(latitude);
        return _generator.GetValue(radius * Math.Cos(longitude), Math.Sin(latitude), radius * Math.Sin(longitude));
    }

    public void GenerateSpherical(double south, double north, double west, double east)
    {
        Check(east > west && north > south, "Invalid east/west or north/south combination");
        Fill(west, east, south, north, (lon, lat) => GenerateSpherical(lat, lon));
    }

    public Texture? GetTexture(Gradient? gradient, Gradient? alpha) => gradient == null ? null : MakeTexture(FillTexture(gradient, alpha));

    public Texture GetNormalMap(float intensity) => MakeTexture(FillNormalPixels(intensity));

    /// <summary>Row by row from the bottom. The second gradient's brightness becomes the opacity.</summary>
    public Color[] FillTexture(Gradient gradient, Gradient? alpha) => Paint((x, y) =>
    {
        // Moves -1 to 1 onto 0 to 1, so a sample of 0 lands at 0.5; samples beyond that range
        // aren't clamped here.
        var place = (_samples[x + Border, y + Border] + 1) / 2;
        var color = gradient.At(place);
        return alpha == null ? color : color.WithAlpha(Brightness(alpha.At(place)));
    });

    public Color[] FillNormalPixels(float intensity) => Paint((x, y) =>
    {
        var (column, row) = (x + Border, y + Border);
        var slope = new Vector2(
            _samples[column - 1, row] - _samples[column + 1, row], _samples[column, row - 1] - _samples[column, row + 1]) / 2;
        // The fixed 2 keeps the vector from being zero. Level noise gives (0.5, 0.5, 1); 1 on the
        // left and 0 on the right at intensity 4 give (2, 0, 2), stored as about (0.85, 0.5,
        // 0.85).
        var normal = Vector3.Normalize(new Vector3(slope * intensity, 2));
        return new Color((normal.X + 1) / 2, (normal.Y + 1) / 2, (normal.Z + 1) / 2, 0);
    });

    /// <summary>
    /// Runs before Fill, so a refused call leaves the old samples as they were. The constructor
    /// accepts a null generator; it is refused only here.
    /// </summary>
    void Check(bool isValid, string fault)
    {
        if (!isValid)
            throw new ArgumentException(fault);
        if (_generator == null)
            throw new ArgumentNullException(null, "Generator is null");
    }

    void Fill(double x0, double x1, double y0, double y1, Func<double, double, double> sample)
    {
        // Both sides must be above 1 for this division. A width of 5 from 0 to 4 gives a step of 1
        // and, with the border, seven samples at 0 to 6.
        var (xStep, yStep) = ((x1 - x0) / (_width - 1), (y1 - y0) / (_height - 1));
        for (var x = 0; x < _samples.GetLength(0); x++)
            for (var y = 0; y < _samples.GetLength(1); y++)
                _samples[x, y] = (float)sample(x0 + x * xStep, y0 + y * yStep);
    }

    Color[] Paint(Func<int, int, Color> pixel)
    {
        var pixels = new Color[_width * _height];
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = pixel(i % _width, i / _width);
        return pixels;
    }

    Texture MakeTexture(Color[] pixels)
    {
        var texture = new Texture(_width, _height) { Name = TextureName };
        for (var i = 0; i < pixels.Length; i++)
            texture.SetPixel(i % _width, i / _width, pixels[i]);
        texture.Apply();
        return texture;
    }

    /// <summary>Rounds down to the steps of a byte.</summary>
    static float Brightness(Color color) =>
        MathF.Floor((0.299f * color.R + 0.587f * color.G + 0.114f * color.B) * byte.MaxValue + 0.001f) / byte.MaxValue;
}
