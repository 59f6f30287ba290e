/*
 * Root of a layout's tree, with the top elements, the files they need and the data of the message.
 * The parser fills it through Add, AddResource and SetContext; after that it is handed on to be
 * drawn. Elements are added and copied under one lock, so a caller can walk what GetElements
 * returns while another adds.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;

namespace Halvane.Canvas;

/// <summary>One layout, ready to be drawn. It draws nothing by itself.</summary>
public class SchemaContainerRender(string id) : IRenderable
{
    readonly List<IRenderable> _elements = [];
    readonly List<SchemaResource> _resources = [];
    readonly Lock _lockObj = new();

    public SchemaData Data { get; } = new(id, "");
    public string Id => Data.ID;
    /// <summary>
    /// The list itself and no copy, so resources have to be added before the layout is handed on.
    /// </summary>
    public IReadOnlyList<SchemaResource> Resources => _resources;

    /// <summary>The player sees it now.</summary>
    public Action? Drawn { get; set; }

    /// <summary>A layout without a button would never go again.</summary>
    public bool CanBeClosed => HasButton(this);

    public SceneObject? Render(SceneObject parent, SchemaData data) => null;

    public bool UseSafeArea() => false;

    public void Add(IRenderable? node)
    {
        if (node == null)
            return;
        lock (_lockObj)
            _elements.Add(node);
    }

    public void AddResource(CanvasResource resource)
    {
        lock (_lockObj)
            _resources.Add(new SchemaResource(resource.ResourceKey, resource.Uri));
    }

    public List<IRenderable> GetElements()
    {
        lock (_lockObj)
            return [.. _elements];
    }

    public void SetContext(string? text) => Data.SetContext(text);

    /// <summary>
    /// Searches at any depth and stops at the first button; null from GetElements ends a branch.
    /// </summary>
    static bool HasButton(IRenderable node) => node is ButtonWidgetRender || node.GetElements()?.Any(HasButton) == true;
}
