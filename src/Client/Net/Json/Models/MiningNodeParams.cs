/*
 * Formats a mining node's amount, resource, rate, level and base points as one readable line.
 */
namespace Vantro.OrvexServer.Models
{
    public partial class MiningNodeParams
    {
        public override string ToString() =>
            $"[ MiningNodeParams Amount: {Amount}, ResourceID: {ResourceID}, Rate: {Rate}, Level: {Level} CaptureNodeBasePoints: {CaptureNodeBasePoints} ]";
    }
}
