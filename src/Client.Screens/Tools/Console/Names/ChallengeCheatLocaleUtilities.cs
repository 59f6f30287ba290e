namespace Vantro.Client.Tools;

/// <summary>Hulls by their numbers, for lists of developers.</summary>
public static class ChallengeCheatLocaleUtilities
{
    public static string GetHullName(HullSpec? hullSpec) => hullSpec == null ? "- no data -" : $"Ship {hullSpec.IdRefs.ArtId} (Hull {hullSpec.Id})";
}
