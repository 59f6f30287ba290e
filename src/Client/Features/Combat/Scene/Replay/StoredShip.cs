using System;
using Vantro.Client.AssetBundles;
using Vantro.Engine;

namespace Vantro.Orvex.Combat;

[Serializable]
public class StoredShip
{
    [Stored] public long Id;
    [Stored] public string Name = "";
    [Stored] public AssetBundleResource Model = new();
    [Stored] public int Hull;
    [Stored] public int Shield;
    [Stored] public bool IsEnemy;
}
