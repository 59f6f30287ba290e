using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

public partial class PlanetViewUtils
{
    /// <summary>The pieces of one system on their way. They arrive in any order, some after the player has left again.</summary>
    sealed class Population(PlanetViewUtils view, PopulatedSystemData data)
    {
        // Counts the start itself as one, so that nothing is complete before all is asked for.
        int expectedElementCount = 1;

        Transform Root => data.Transform;

        public void Start(NodeSystem system)
        {
            var node = system.NodeData;
            var backdropId = BuildingBlockHelper.AssetIdOf(node, BackdropKey);
            Load(node, backdropId ?? BuildingBlockHelper.AssetIdOf(node, VisualKey), backdropId == null ? VisualKey : BackdropKey, BuildingBlock.FallbackBackdropID, CreateBackdrop);
            if (system.WaveDefenseCentralEntity.Count == 0)
                Load(node, BuildingBlock.FallbackStarID, CreateStar);
            OrbitLines.Create(Root, system.Planets.Values.Select(static planet => planet.NodeData).Where(NavigationUtils.HasOrbit).Select(BuildingBlockHelper.PlaceOf));
            LoadAll(system.Planets, CreateCelestialBody);
            LoadAll(system.CelestialObjects, CreateCelestialBody);
            LoadAll(system.MultiTargetArmadaCentralPieces, (node, asset, usingDefault) => CreateCentralPiece(node, asset, usingDefault, 1));
            LoadAll(system.WaveDefenseCentralEntity, (node, asset, usingDefault) => CreateCentralPiece(node, asset, usingDefault, ScaleOf(node)));
            CheckCount();
        }

        static float ScaleOf(TreeNode? node) => UniverseAssetNodeHelper.NumberOf(node, "scale") ?? 1;

        void LoadAll(Dictionary<long, NodeSystem> nodes, Completion create)
        {
            foreach (var entry in nodes.Values)
                Load(entry.NodeData, BuildingBlock.FallbackPlanetID, create);
        }

        void Load(TreeNode? node, int fallback, Completion create) => Load(node, BuildingBlockHelper.AssetIdOf(node, VisualKey), VisualKey, fallback, create);

        void Load(TreeNode? node, int? id, string key, int fallback, Completion create) => BuildingBlockHelper.System_LoadUniverseAsset(view, node, id, key,
            (loaded, asset, usingDefault) =>
            {
                if (data != null && asset != null)
                    create(loaded, asset, usingDefault);
                CheckCount();
            }, CheckCount, fallback, ref expectedElementCount);

        void CheckCount()
        {
            if (--expectedElementCount == 0 && data != null && data == view._popData)
                TellDataReceived();
        }

        void CreateBackdrop(TreeNode? node, EngineObject asset, bool usingDefault)
        {
            if (asset is SystemVariationConfigCollection collection)
            {
                data.VariationCollection = collection;
                data.VariationConfig.Index = BuildingBlockHelper.AssetIdOf(node, VariationKey) ?? 0;
                view.ShowVariation(true);
                return;
            }

            view.ShowVariation(false);
            if (!TryMake(asset, out Backdrop? backdrop))
                return;

            Stand(backdrop, BuildingBlockHelper.PlaceOf(node));
            backdrop.ImportParameters(UniverseAssetNodeHelper.GetUniverseAssetAttributeKVP(node, BuildingBlock.ExportPrefixBG, usingDefault), BuildingBlockState.SystemView);
            Layers.Set(backdrop.SceneObject, MapSky.Layer);
            data.Backdrop = backdrop;
        }

        void CreateStar(TreeNode? node, EngineObject asset, bool usingDefault)
        {
            if (!TryMake(asset, out CelestialBody? star))
                return;

            Stand(star, Vector3.Zero);
            Import(star, node, usingDefault);
            var scale = NavigationUtils.PlanetScale(node) * view._sharedSettings.StarScaleMultiplier;
            data.SetStar(star.SceneObject, scale);
            Keep(star, scale * MathF.Max(view._currentZoomScale, 0));
        }

        void CreateCelestialBody(TreeNode? node, EngineObject asset, bool usingDefault)
        {
            if (!TryMake(asset, out BuildingBlock? body))
                return;

            body.node = node;
            body.SceneObject.AddComponent<SphereCollider>().Radius = 1;
            Stand(body, BuildingBlockHelper.PlaceOf(node));
            Import(body, node, usingDefault);
            if (node is { ParsedAttributes.Mineable: true } && body is not MineRoot)
                AddMine(body, node);
            var scale = NavigationUtils.PlanetScale(node) * view._sharedSettings.PlanetScaleMultiplier;
            data.PlanetScalars.Add(new PlanetScaler(body.SceneObject, scale));
            Keep(body, scale * MathF.Max(view._currentZoomScale, 0));
        }

        /// <summary>Adds a mine, whose rocks are a ring around whatever stands there.</summary>
        static void AddMine(BuildingBlock body, TreeNode node)
        {
            var mine = new SceneObject("mine") { Layer = body.SceneObject.Layer };
            mine.Transform.SetParent(body.Transform, false);
            var root = mine.AddComponent<MineRoot>();
            root.node = node;
            root.ImportParameters(null, BuildingBlockState.SystemView);
        }

        void CreateCentralPiece(TreeNode? node, EngineObject asset, bool usingDefault, float scale)
        {
            if (!TryMake(asset, out Transform? piece))
                return;

            Stand(piece, BuildingBlockHelper.PlaceOf(node));
            if (piece.SceneObject.TryGetComponent(out BuildingBlock? block))
            {
                block.node = node;
                Import(block, node, usingDefault);
            }

            Keep(piece, scale);
        }

        /// <summary>An asset without the component is no piece of the universe, and isn't shown.</summary>
        static bool TryMake<T>(EngineObject asset, [NotNullWhen(true)] out T? piece) where T : Component
        {
            piece = null;
            return asset is SceneObject template && template.GetComponent<T>() != null && Instantiate(template).TryGetComponent(out piece);
        }

        static void Import(BuildingBlock block, TreeNode? node, bool usingDefault) =>
            block.ImportParameters(UniverseAssetNodeHelper.GetUniverseAssetAttributeKVP(node, BuildingBlock.ExportPrefix, usingDefault), BuildingBlockState.SystemView);

        void Stand(Component piece, Vector3 place)
        {
            piece.Transform.SetParent(Root, false);
            piece.Transform.LocalPosition = place;
            piece.Transform.LocalRotation = Quaternion.Identity;
        }

        void Keep(Component piece, float scale)
        {
            piece.Transform.LocalScale = new Vector3(scale);
            data.SystemObjects.Add(piece.SceneObject);
        }

        delegate void Completion(TreeNode? node, EngineObject asset, bool usingDefault);
    }
}
