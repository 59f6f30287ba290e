/*
 * Marks the object of a ship, which ShipUI looks up; its component list is empty.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Ships;

[NotBuilt]
public class ShipScanningHolder : Behaviour
{
    public List<ScanComponentRoot> Components => [];
    public ScanComponentRoot ScanGeneralComponent => null;
}
