namespace Vantro.Client.Core.Collections;

public class CanvasGroupRuntimeSet : RuntimeSet<CanvasGroup>;
