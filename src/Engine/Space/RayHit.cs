/*
 * Carries what Collider.Hit finds; CastAll sorts by its distance.
 */
using System.Numerics;

namespace Vantro.Engine;

public readonly record struct RayHit(Collider Collider, Vector3 Point, float Distance);
