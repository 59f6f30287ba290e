using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A progress that can show what it would become.</summary>
public interface IPreviewableProgress
{
    /// <summary>Called with the progress as it is, and as it would be.</summary>
    event Action<IProgressData, IProgressData>? ShowPreview;
}
