using System.Numerics;

namespace Vantro.Client.Core;

/// <summary>A projectile has hit; tells its id, and the place and turn of the hit.</summary>
public class ProjectileHitEvent : RuntimeEvent<int, Vector3, Quaternion>;
