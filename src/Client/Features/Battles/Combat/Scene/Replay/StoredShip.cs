using System;

namespace Vantro.Orvex.Combat;

[Serializable]
public class StoredShip
{
    [Stored] public long Id;

    /// <summary>The id of the ship's model.</summary>
    [Stored] public int Art;
    [Stored] public int Hull;
    [Stored] public int Shield;
    [Stored] public bool IsEnemy;
}
