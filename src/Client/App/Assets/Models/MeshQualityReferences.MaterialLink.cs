using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Utils;

public partial class MeshQualityReferences
{
    /// <summary>The materials of a mesh. What can't be had counts as loaded, so that nothing waits for it.</summary>
    public class MaterialLink
    {
        const float PauseBetweenStages = 0.2f;

        /// <summary>The renderer's name; empty where there is only one.</summary>
        [Stored] public string MeshName = "";

        /// <summary>One for each part of the mesh.</summary>
        [Stored] List<AssetBundleResource> _materialReferences = new();
        [Stored] List<AssetBundleResource> _materialPlaceholderReferences = new();

        public List<AssetBundleResource> MaterialReferences => _materialReferences;
        public List<AssetBundleResource> MaterialPlaceholderReferences => _materialPlaceholderReferences;

        /// <summary>Null until all are there.</summary>
        public Material?[]? LoadedPlaceholderMaterials { get; private set; }

        /// <summary>Null until the first is there; the others follow one by one.</summary>
        public Material?[]? LoadedMaterials { get; private set; }

        /// <summary>Nothing more will come.</summary>
        public bool IsDone { get; private set; }

        /// <param name="owner">For whom they are loaded.</param>
        /// <param name="onlyPlaceholder">Stops before the full quality.</param>
        /// <param name="onlyShowMax">Leaves the placeholders out and shows nothing before all is there.</param>
        /// <param name="onNeedRefresh">Is called whenever there is more to show.</param>
        public void LoadMaterials(SceneObject owner, bool onlyPlaceholder, bool onlyShowMax, Action onNeedRefresh)
        {
            Load().RunApart();

            IEnumerator Load()
            {
                if (!onlyShowMax)
                {
                    yield return LoadAll(_materialPlaceholderReferences, owner, null);
                    LoadedPlaceholderMaterials = Loaded(_materialPlaceholderReferences);
                    IsDone = onlyPlaceholder;
                    onNeedRefresh();
                    if (onlyPlaceholder)
                        yield break;
                    yield return PauseBetweenStages;
                }

                yield return LoadAll(_materialReferences, owner, onlyShowMax ? null : Show);
                IsDone = true;
                Show();
            }

            void Show()
            {
                LoadedMaterials = Loaded(_materialReferences);
                onNeedRefresh();
            }
        }

        static Material?[] Loaded(List<AssetBundleResource> references) => references.Select(reference => reference.LoadedResource as Material).ToArray();

        static IEnumerator LoadAll(List<AssetBundleResource> references, SceneObject owner, Action? onProgress)
        {
            foreach (var reference in references.Where(reference => !reference.IsEmpty))
                reference.Load<Material>(owner);

            var shown = 0;
            while (references.Exists(reference => reference.IsLoading) && owner != null)
            {
                var loaded = references.Count(reference => reference.IsLoaded);
                if (loaded > shown)
                    onProgress?.Invoke();
                shown = loaded;
                yield return null;
            }
        }
    }
}
