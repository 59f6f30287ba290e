using System;

namespace Vantro.Utilities.DataExtraction;

/// <summary>Writes one file after the other, and says where they lie.</summary>
public class DataExtractionPanel : Behaviour
{
    [Stored] Label _log;

    protected override void OnEnabled() => _log.Text = $"They come to {AppInfo.DataFolder}{DataExtractor.Folder}.";

    public void ExtractModules() => Extract("Modules", StarbaseDataExtractor.ExtractData);
    public void ExtractOfficers() => Extract("Officers", OfficersDataExtractor.ExtractData);
    public void ExtractTalents() => Extract("Talents", OfficersAbilitiesDataExtractor.ExtractData);
    public void ExtractFleets() => Extract("Fleets", PlayerFleetsDataExtractor.ExtractData);
    public void ExtractMines() => Extract("Mines", MiningDataExtractor.ExtractData);

    void Extract(string what, Action extract)
    {
        try
        {
            extract();
            _log.Text = $"{what}: written to {AppInfo.DataFolder}{DataExtractor.Folder}.";
        }
        catch (Exception e)
        {
            // What it reads may not be there yet, and the disk may be full.
            _log.Text = $"{what}: {e.Message}";
        }
    }
}
