using System;
using Vantro.Engine;

namespace Vantro.Orvex.Combat;

[Serializable]
public class StoredShip
{
    [Stored] public long Id;

    /// <summary>Its model has this id.</summary>
    [Stored] public int Art;
    [Stored] public int Hull;
    [Stored] public int Shield;
    [Stored] public bool IsEnemy;
}
