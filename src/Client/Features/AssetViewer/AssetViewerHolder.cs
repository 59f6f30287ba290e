using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.AssetViewer;

/// <summary>
/// Where things of one kind stand before the viewer's camera. All appear as large, whatever their own size; a model that brings a view of itself
/// is seen by that.
/// </summary>
public class AssetViewerHolder : Behaviour
{
    /// <summary>Behind everything that stands here.</summary>
    const float PictureDistance = 20;

    /// <summary>How much more than the thing a picture shows that isn't wide.</summary>
    const float Air = 1.1f;

    [Stored] public AssetViewerObjectType Type;

    /// <summary>Models stand below it.</summary>
    [Stored(Optional = true)] Transform? _holder;

    /// <summary>Shows pictures.</summary>
    [Stored(Optional = true)] MeshRenderer? _texture;

    /// <summary>The way from the thing to the camera.</summary>
    [Stored] Vector3 _offset;

    /// <summary>What the largest measure of the first model becomes; the others keep their sizes beside it, as a mine around its planet.</summary>
    [Stored] float _size = 2;

    readonly List<SceneObject> _models = new();
    Camera? _camera;
    float _fieldOfView;
    Quaternion _firstSight;
    bool _isFitted;

    /// <summary>Whoever stands here is lit by these.</summary>
    public List<ActorShading> Rigs { get; private set; } = new();

    /// <summary>The viewer's own layer keeps its lights and models out of other views.</summary>
    public void Initialize(Camera camera)
    {
        (_camera, _fieldOfView) = (camera, camera.FieldOfView);
        _firstSight = _holder != null ? _holder.LocalRotation : Quaternion.Identity;
        Rigs = GetComponentsInChildren<ActorShading>(includeInactive: true).ToList();
        Rigs.ForEach(rig => rig.Prepare(camera));
        foreach (var light in GetComponentsInChildren<Light>(includeInactive: true))
            light.CullingMask = camera.CullingMask;
        SceneObject.SetActive(false);
    }

    public void Attach(EngineObject thing, FrameProviderType framing)
    {
        SceneObject.SetActive(true);
        if (thing is SceneObject model && _holder != null)
        {
            model.Transform.SetParent(_holder, false);
            model.SetActive(true);
            _models.Add(model);
            if (_models.Count == 1)
            {
                // What turns here begins anew with each thing, and is measured from that side.
                _holder.LocalRotation = _firstSight;
                _isFitted = Frame(model, framing);
            }

            if (!_isFitted)
                Fit();
        }
        else if (_texture != null)
        {
            ShowPicture(_texture, thing);
        }
    }

    public void Detach(EngineObject thing, Transform storage)
    {
        if (thing is SceneObject model)
        {
            model.SetActive(false);
            model.Transform.SetParent(storage, false);
            _models.Remove(model);
        }

        if (_texture != null)
            _texture.Enabled = false;
        SceneObject.SetActive(false);
    }

    protected override void OnUpdate()
    {
        if (!_isFitted)
            Fit();
    }

    /// <returns>Whether the model brings a view of itself, for its own size.</returns>
    bool Frame(SceneObject model, FrameProviderType framing)
    {
        if (model.GetComponentInChildren<AssetViewerFrameProviders>() is { } views && views.For(framing) is { PrimaryCameraFrame: { } } view)
        {
            _holder!.LocalScale = Vector3.One;
            view.ResetProvider(ResetMethod.Instant);
            view.UpdateProvider(_camera);
            var frame = view.PrimaryCameraFrame!;
            (_camera!.Transform.Position, _camera.Transform.Rotation, _camera.FieldOfView) = (frame.Position, frame.Rotation, frame.FOV);
            return true;
        }

        // Long things lie across: where there is less width, one looks from further away.
        var across = 2 * _offset.Length() * MathF.Tan(_fieldOfView * MathF.PI / 360);
        var away = framing == FrameProviderType.Portrait ? MathF.Max(1, Air * _size / across) : 1;
        (_camera!.Transform.Position, _camera.Transform.Rotation, _camera.FieldOfView) = (Transform.Position + _offset * away, Quaternion.Identity, _fieldOfView);
        return false;
    }

    /// <summary>A hull has no size before a worker has built it.</summary>
    void Fit()
    {
        if (_models.Count == 0)
            return;

        var largest = 0f;
        foreach (var renderer in _models[0].GetComponentsInChildren<Renderer>())
        {
            if (renderer is MeshRenderer or DetailRenderer or SphereRenderer)
                largest = Math.Max(largest, Largest(renderer.Bounds.Size));
        }

        if (largest <= 0)
            return;
        _holder!.LocalScale *= _size / largest;
        _isFitted = true;

        static float Largest(Vector3 size) => Math.Max(size.X, Math.Max(size.Y, size.Z));
    }

    /// <summary>Fills the view from edge to edge.</summary>
    void ShowPicture(MeshRenderer picture, EngineObject thing)
    {
        if (thing is Material material)
            picture.SharedMaterial = material;
        else
            picture.Values.SetTexture(Material.MainTextureId, thing as Texture);
        var height = 2 * PictureDistance * MathF.Tan(_camera!.FieldOfView * MathF.PI / 360);
        var place = picture.Transform;
        (place.Position, place.Rotation) = (_camera.Transform.Position + _camera.Transform.Forward * PictureDistance, _camera.Transform.Rotation);
        place.LocalScale = new Vector3(Type == AssetViewerObjectType.Background ? height * _camera.Aspect : height, height, 1);
        if (picture.Mesh == null)
            picture.Mesh = MakePicture();
        picture.Enabled = true;
    }

    static Mesh MakePicture()
    {
        var mesh = new Mesh { Name = "picture" };
        mesh.Positions.AddRange([new(-0.5f, -0.5f, 0), new(-0.5f, 0.5f, 0), new(0.5f, 0.5f, 0), new(0.5f, -0.5f, 0)]);
        mesh.Uv[0].AddRange([new(0, 0, 0, 0), new(0, 1, 0, 0), new(1, 1, 0, 0), new(1, 0, 0, 0)]);
        mesh.Colors.AddRange([Color.White, Color.White, Color.White, Color.White]);
        mesh.Triangles.AddRange([0, 1, 2, 0, 2, 3]);
        mesh.Apply();
        return mesh;
    }
}
