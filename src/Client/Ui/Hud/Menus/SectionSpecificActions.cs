using System;

namespace Vantro.Orvex.HUD;

/// <summary>What a menu offers in one section instead of its usual buttons.</summary>
[Serializable]
public class SectionSpecificActions
{
    [Stored] public SectionID SectionID;
    [Stored] public ThumbActions.Type[] UsedActions = [];
}
