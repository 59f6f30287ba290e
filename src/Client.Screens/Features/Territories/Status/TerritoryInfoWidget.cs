namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Name and tier of a territory. Each place shows what it has room for.</summary>
public class TerritoryInfoWidget : Widget<TerritoryContext>
{
    [Stored(Optional = true)] TextLocalizer? _nameAndTierLocalizer;
    [Stored(Optional = true)] TextLocalizer? _nameLocalizer;

    /// <summary>Words of its own around the name.</summary>
    [Stored(Optional = true)] TextLocalizer? _customNameLocalizer;
    [Stored(Optional = true)] TextLocalizer? _tierLocalizer;

    protected override void OnDidBindContext()
    {
        if (m_context.Territory is not { } territory)
        {
            Debug.LogError("TerritoryInfoWidget:: Context has not territory specified.");
            return;
        }

        var texts = TerritoryCaptureManager.Instance.Texts;
        if (_nameAndTierLocalizer != null)
            _nameAndTierLocalizer.SetContext(texts.GetTerritoryNameAndTierContext(territory));
        if (_nameLocalizer != null)
            _nameLocalizer.SetContext(texts.GetTerritoryName(territory.TerritoryId));
        if (_customNameLocalizer != null)
            _customNameLocalizer.SetTextParameters(LocaleUtilities.Localize(texts.GetTerritoryName(territory.TerritoryId), false, false));
        if (_tierLocalizer != null && texts.TryGetTerritoryTierContext(territory.Tier, out var tier))
            _tierLocalizer.SetContext(tier);
    }
}
