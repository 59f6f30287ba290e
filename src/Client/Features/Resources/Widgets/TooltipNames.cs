namespace Vantro.Client.UI;

/// <summary>The tooltip of a resource is written once for all of them.</summary>
static class TooltipNames
{
    public static void Fill(TooltipTrigger tooltip, ResourceSpec? spec)
    {
        object[]? name = spec == null ? null : [spec.IdRefs?.LocaId ?? 0];
        if (tooltip.Header != null)
            tooltip.Header.IdentifierParameters = name;
        if (tooltip.Description != null)
            tooltip.Description.IdentifierParameters = name;
    }
}
