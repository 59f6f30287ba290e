namespace Halvane.Canvas;

/// <summary>The message that a layout belongs to.</summary>
public class SchemaData(string id, string context)
{
    public string ID { get; } = id;
    public string Context { get; private set; } = context;

    /// <summary>The first one stays.</summary>
    public void SetContext(string? text)
    {
        if (Context == "")
            Context = text ?? "";
    }
}

/// <summary>A file that a layout needs.</summary>
public record SchemaResource(string ResourceKey, string Uri);
