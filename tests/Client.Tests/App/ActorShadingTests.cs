/*
 * Checks which rig lights a character's materials and when that bond ends. Rig builds a tagged
 * object with one directional lamp and an ActorShading, whose texture the materials receive as
 * _MatCap. The tests read that texture's pixels left and right to see from which side the light
 * falls. One test lets materials arrive through the streaming callback, the other takes them from
 * a renderer that is there before the actor.
 */
using System.Numerics;
using Vantro.Client.Utils;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.App;

/// <summary>Actors in the light of their rigs.</summary>
public sealed class ActorShadingTests : HubTest
{
    [Fact]
    public void AMaterialShowsTheLampsOfTheRigForItsKind()
    {
        new SceneObject("camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        // The name pairs rig and material: skin_diffuse gets officer_skin, body_diffuse gets
        // officer_body. The lamps point in opposite directions, so mixed-up textures would show.
        var (skin, body) = (Rig("skin_diffuse", Vector3.UnitX), Rig("body_diffuse", -Vector3.UnitX));
        var model = new SceneObject("officer");
        var streamer = model.AddComponent<AssetLODStreaming>();
        var actor = model.AddComponent<ActorCharacter>();
        var (face, coat) = (new Material(new Shader()) { Name = "officer_skin" }, new Material(new Shader()) { Name = "officer_body" });
        // The actor is already there when the materials are reported, so each must be connected as
        // it arrives.
        foreach (var material in new[] { face, coat })
            streamer.OnMaterialLoadedCallback.Raise(model.AddComponent<MeshRenderer>(), material);

        Assert.Equal([face], skin.GetConnectedMaterials());
        Assert.Equal([coat], body.GetConnectedMaterials());
        Assert.Same(skin.GetTexture(), face.Values.GetTexture("_MatCap"));
        // The light comes from the left, so the left side is the bright one.
        Assert.True(skin.GetTexture()!.GetPixel(2, 8).R > skin.GetTexture()!.GetPixel(13, 8).R);
        Assert.True(body.GetTexture()!.GetPixel(2, 8).R < body.GetTexture()!.GetPixel(13, 8).R);

        // A rig must let go of the materials of an actor that is gone.
        EngineObject.DestroyNow(actor);
        Assert.Empty(skin.GetConnectedMaterials());
    }

    /// <summary>As the viewer does, whose rigs stand elsewhere than those of the scene.</summary>
    [Fact]
    public void AModelInOnePieceMovesFromTheLightOfTheSceneToThatOfItsPlace()
    {
        var camera = new SceneObject("camera") { Tag = "MainCamera" }.AddComponent<Camera>();
        var (scene, place) = (Rig("skin_diffuse", Vector3.UnitX), Rig("skin_diffuse", -Vector3.UnitX));
        // Both rigs bear the same name. Without the tag only the other counts as one of the scene,
        // so the actor starts there.
        place.SceneObject.Tag = "";
        place.Prepare(camera);
        // Whoever switches its lamps to another layer now changes nothing.
        place.GetComponentInChildren<Light>(includeInactive: true)!.CullingMask = 1;

        var model = new SceneObject("officer");
        var skin = new Material(new Shader()) { Name = "officer_skin" };
        model.AddComponent<MeshRenderer>().SharedMaterial = skin;
        var actor = model.AddComponent<ActorCharacter>();
        Assert.Equal([skin], scene.GetConnectedMaterials());

        actor.SetLightingRigs([place]);
        // The new rigs are set first and then connected; the material must leave its old rig as
        // well as join the new one.
        actor.ConnectMaterials(false);
        Assert.Empty(scene.GetConnectedMaterials());
        Assert.Same(place.GetTexture(), skin.Values.GetTexture("_MatCap"));
        Assert.True(place.GetTexture()!.GetPixel(2, 8).R < place.GetTexture()!.GetPixel(13, 8).R);
    }

    static ActorShading Rig(string name, Vector3 direction)
    {
        var rig = new SceneObject(name) { Tag = "ActorLighting" };
        var lamp = new SceneObject("lamp");
        lamp.Transform.SetParent(rig.Transform);
        // A quarter turn about Y takes +Z to the given side: X = 1 turns by 90 degrees to +X, X =
        // -1 by -90 degrees to -X.
        lamp.Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, direction.X * System.MathF.PI / 2);
        lamp.AddComponent<Light>().Kind = LightKind.Directional;
        return rig.AddComponent<ActorShading>();
    }
}
