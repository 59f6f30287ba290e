/*
 * Turns the JSON of a message into a tree of renderables, as background work. Parse reads into a
 * new container and passes that to the callback even when the schema was broken. One Read picks
 * the newest version of the layout that schemaVersion allows; the other makes an element by its
 * kind and goes on into its children. An element's content is JSON held as text, so it is
 * deserialised only when its turn comes.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;

namespace Halvane.Canvas;

/// <summary>Reads layouts. What it can't read is left out, with all that lies in it.</summary>
public class SchemaParserService(IBackgroundWork backgroundWork, ErrorReporterManager errorReporterManager, Version schemaVersion) : ISchemaParserService
{
    /// <summary>
    /// Keys are matched with their case. A new kind of element needs an entry here, or it is
    /// skipped without a message.
    /// </summary>
    readonly Dictionary<string, Func<string, IGenericElement?>> _kinds = new()
    {
        ["button"] = JsonConvert.DeserializeObject<ButtonWidget>,
        ["image"] = JsonConvert.DeserializeObject<ImageWidget>,
        ["background"] = JsonConvert.DeserializeObject<BackgroundWidget>,
        ["horizontal_layout"] = JsonConvert.DeserializeObject<HorizontalLayout>,
        ["text"] = JsonConvert.DeserializeObject<TextWidget>
    };

    public void Parse(string id, string schema, Action<IRenderable> callback) => backgroundWork.ScheduleBackgroundWork(() =>
    {
        var layout = new SchemaContainerRender(id);
        try
        {
            if (!string.IsNullOrEmpty(schema))
                Read(schema, layout);
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            errorReporterManager.ReportException(e, "[CANVAS] Invalid JSON schema:" + id, null);
        }

        // Stands outside the try, so an exception from the callback isn't reported as a broken
        // schema.
        callback(layout);
    }, null);

    void Read(string schema, SchemaContainerRender layout)
    {
        var whole = JsonConvert.DeserializeObject<CanvasElement>(schema) ?? throw new JsonException("The layout is empty.");
        layout.SetContext(whole.SchemaContext);
        // With a schemaVersion of 1.2, entries for 1.0, 1.2 and 2.0 give the one for 1.2. If none
        // is low enough, the default tuple holds a null canvas and the layout stays empty. A
        // version that can't be parsed throws, which ends the reading of the whole layout.
        var newest = (whole.Canvas ?? []).OfType<CanvasRenderElement>().Select(static canvas => (Version: Version.Parse(canvas.Version!), Canvas: canvas))
            .Where(canvas => canvas.Version <= schemaVersion).OrderByDescending(static canvas => canvas.Version).FirstOrDefault().Canvas;
        // Of several resources with one key the first stays.
        foreach (var resource in newest?.Resources?.OfType<CanvasResource>().DistinctBy(static resource => resource.ResourceKey) ?? [])
            layout.AddResource(resource);
        foreach (var element in newest?.Content ?? [])
            Read(element, layout);
    }

    void Read(GenericWrapperElement? wrapper, IRenderable parent)
    {
        if (wrapper?.Type == null || !_kinds.TryGetValue(wrapper.Type, out var read))
            return;

        try
        {
            if (read(wrapper.Content ?? "") is not { } element)
                return;

            var node = element.GetRenderable();
            // The node is in the tree before its children are read. A child's error is caught in
            // its own call, so the parent and the other children stay.
            parent.Add(node);
            foreach (var child in element.GetElements() ?? [])
                Read(child, node);
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            ZRLogger.LogError("[CANVAS] Invalid schema JSON: " + e.Message);
        }
    }
}
