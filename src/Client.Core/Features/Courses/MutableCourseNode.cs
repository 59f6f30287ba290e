using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>A node of a course that moves: with a fleet that is still under way, or onto the point that the server chose.</summary>
public class MutableCourseNode(NodeAddress address, Vector3 galaxyPosition, Vector3 systemPosition) : CourseNode(address, galaxyPosition, systemPosition)
{
    public void UpdatePosition(Vector3 galaxyPosition, Vector3 systemPosition) => (_galaxyPosition, _systemPosition) = (galaxyPosition, systemPosition);
}
