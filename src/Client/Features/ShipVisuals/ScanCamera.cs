/*
 * Answers null for both the camera and its target.
 */
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Ships;

[NotBuilt]
public class ScanCamera
{
    public Camera Camera => null;
    public Transform LookAt => null;
}
