using System;

namespace Vantro.Orvex.Combat;

/// <summary>What tools show of the ships or weapons with these ids.</summary>
[Serializable]
public class ModelIDMapping
{
    [Stored] public int[] IDs = [];
    [Stored] public string UIName = "unknown";
    [Stored] public int Grade = 1;
    [Stored] public bool HaveAsset;
    [Stored] public ModelFaction Faction;

    public ModelIDMapping()
    {
    }

    public ModelIDMapping(int[] ids, string uiName, int grade, ModelFaction faction, bool haveAsset) =>
        (IDs, UIName, Grade, Faction, HaveAsset) = (ids, uiName, grade, faction, haveAsset);

    public enum ModelFaction
    {
        NONE = 0,
        AMN = 1,
        SLN = 2,
        VKS = 3,
        MAR = 4
    }
}
