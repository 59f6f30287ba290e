using System.Numerics;

namespace Vantro.Orvex.Navigation;

public partial class NavigationManager
{
    /// <summary>How large the points of one kind are for a finger.</summary>
    public class InteractionSphere
    {
        [Stored] InteractableType _type;
        [Stored] float _radius = 1;

        /// <summary>Added from farther away; see <see cref="GetScaledPoiDistance"/>.</summary>
        [Stored] float _margin;

        /// <summary>The middle, counted from the point's position.</summary>
        [Stored] Vector3 _centre;

        public InteractableType Type => _type;
        public float Radius => _radius;
        public float Margin => _margin;
        public Vector3 Centre => _centre;
    }
}
