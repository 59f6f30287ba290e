/*
 * Holds the mass, springs and drag of a swaying ship, which ShipPhysics keeps and reads at each
 * step, though it works out inertia only in SetupPhysics.
 */
using System;

namespace Vantro.Orvex.Combat;

[Serializable]
public class ShipPhysicsSettings
{
    [Stored] public float ShipMass = 100;
    [Stored] public float SpringDamping = 0.2f;
    [Stored] public float SpringStrength = 0.7f;
    [Stored] public float Drag = 2;
    [Stored] public float AngularDrag = 0.1f;
}
