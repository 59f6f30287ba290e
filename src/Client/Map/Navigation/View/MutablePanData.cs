/*
 * Compares each new camera position with the stored one to tell whether the view is moving, then
 * keeps the new one.
 */
using System.Numerics;

namespace Vantro.Orvex.Navigation;

public class MutablePanData : PanData
{
    /// <summary>
    /// The right side is worked out in full before either property is set, so the comparison still
    /// sees the old position.
    /// </summary>
    public void Update(Vector3 position) => (IsPanning, Position) = (!Vectors.AreEqual(Position, position), position);
}
