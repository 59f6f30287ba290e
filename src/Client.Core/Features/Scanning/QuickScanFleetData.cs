namespace Vantro.OrvexServer.Models;

public partial class QuickScanFleetData
{
    public bool HasChest => ChestIdRefs != null;
}
