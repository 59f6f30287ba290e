/*
 * Answers null for both the UI holder and the camera.
 */
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Ships;

[NotBuilt]
public class ScanComponentRoot : Behaviour
{
    public Transform ComponentUiHolder => null;
    public ScanCamera ComponentCamera => null;
}
