namespace Vantro.Client.Core.Collections;

/// <summary>The labels of one kind of thing on the map.</summary>
public class WidgetRuntimeSet : TrackedRuntimeSet<Widget>;
