/*
 * Pairs a centre with a radius for CullingGroup to test against a camera's planes.
 */
using System.Numerics;

namespace Vantro.Engine;

public record struct BoundingSphere(Vector3 Position, float Radius);
