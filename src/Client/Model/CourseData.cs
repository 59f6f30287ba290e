/*
 * Holds the warp charge time as one static value shared by all callers.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class CourseData
{
    public static float ChargeWarpTime { get; set; }
}
