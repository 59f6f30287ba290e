using System;

namespace Vantro.Orvex.Interstitial;

/// <summary>Lists the names by which the publisher knows the layouts.</summary>
public class InterstitialTemplateTypes : SettingsAsset
{
    [Stored] InterstitialTemplateType[] _interstitialTypeTemplatesMapping = [];

    public InterstitialType GetInterstitialTypeForTemplate(string? templateId) =>
        Array.Find(_interstitialTypeTemplatesMapping, known => known.TemplateKey == templateId)?.InterstitialType ?? InterstitialType.None;
}

public class InterstitialTemplateType
{
    [Stored] public string TemplateKey = "";
    [Stored] public InterstitialType InterstitialType;
}
