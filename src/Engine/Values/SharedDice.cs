using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>
/// The game's one shared generator, for results that follow from a seed. Effects and sounds have their own
/// <see cref="Dice"/>, since a draw in between would change what comes after. Main thread only.
/// </summary>
public static class SharedDice
{
    private static Dice dice = new(Environment.TickCount);

    public static float Value => dice.Value;

    /// <summary>Everything drawn so far is forgotten. Keep and set it to draw aside.</summary>
    public static Dice State { get => dice; set => dice = value; }

    public static void Seed(int seed) => dice = new(seed);

    public static int Range(int from, int to) => dice.Range(from, to);

    public static float Range(float from, float to) => dice.Range(from, to);

    public static Vector3 InSphere() => dice.InSphere();

    public static Quaternion Rotation() => dice.Rotation();
}
