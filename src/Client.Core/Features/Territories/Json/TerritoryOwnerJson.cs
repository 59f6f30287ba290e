/*
 * Builds the protobuf visuals as soon as the JSON ones are set, so whoever reads the push needs
 * only VisualsData.
 */
namespace Vantro.OrvexServer.Models;

public partial class TerritoryOwnerJson
{
    TerritoryOwnerVisualDataJson? visualsDataJson;

    public TerritoryOwnerVisualData? VisualsData { get; set; }

    public TerritoryOwnerVisualDataJson? VisualsDataJson
    {
        get => visualsDataJson;
        set
        {
            visualsDataJson = value;
            // Null leaves VisualsData as it was.
            if (value != null)
                VisualsData = new TerritoryOwnerVisualData { WallColour = value.WallColor, FloorColour = value.FloorColor };
        }
    }
}
