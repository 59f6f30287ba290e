/*
 * Gives each of the cloud's layers a random rotation once, on creation, and hands it to the shader
 * through numbered properties.
 */
using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>Turns each sheet of a cloud another way, so that no two clouds are alike.</summary>
public class RandomNebulaSmoke : Behaviour
{
    const int Layers = 7;
    const float MostTilt = 20;

    protected override void OnCreated()
    {
        if (GetComponent<MeshRenderer>() is not { } cloud)
            return;

        for (var i = 0; i < Layers; i++)
        {
            var turn = Matrix4x4.CreateFromQuaternion(Turns.FromDegrees(
                new Vector3(SharedDice.Range(-MostTilt, MostTilt), SharedDice.Range(0f, 360f), SharedDice.Range(-MostTilt, MostTilt))));
            cloud.Values.SetMatrix("_RotationMatrix" + i, turn);
            // Turned by the same matrix as the layer, so the two must change together. The suffix
            // runs from 0 to 6.
            cloud.Values.SetVector("_Normal" + i, new Vector4(Vector3.TransformNormal(Vector3.UnitZ, turn), 0));
        }
    }
}
