using System;

namespace Vantro.Orvex.Universe;

/// <summary>A colour that stars may have, and how often.</summary>
[Serializable]
public class StarfieldElementColor : IWeightedRandom
{
    [Stored] public Color color = Color.White;
    [Stored] public float probability = 0.5f;

    public float Weight => probability;
}
