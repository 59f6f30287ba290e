/*
 * Gives a mine's parameters a readable form for logs and an in-place merge, which tells the caller
 * whether the newer record changed anything.
 */
namespace Vantro.OrvexServer.Models;

public partial class MiningNodeParams
{
    public override string ToString() =>
        $"[ MiningNodeParams Amount: {Amount}, ResourceID: {ResourceID}, Rate: {Rate}, Level: {Level} CaptureNodeBasePoints: {CaptureNodeBasePoints} ]";

    /// <returns>Whether anything is different. Nothing is for a missing record.</returns>
    internal bool MergeFrom(MiningNodeParams other)
    {
        if (other == null)
            return false;

        // Compared before the assignment below, which would erase the difference. One differing
        // value is enough: a Level going from 2 to 3 alone gives true.
        var hasChanged = Amount != other.Amount || ResourceID != other.ResourceID || Rate != other.Rate || Level != other.Level
            || CaptureNodeBasePoints != other.CaptureNodeBasePoints;
        (Amount, ResourceID, Rate, Level, CaptureNodeBasePoints) = (other.Amount, other.ResourceID, other.Rate, other.Level, other.CaptureNodeBasePoints);
        return hasChanged;
    }
}
