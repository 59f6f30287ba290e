/*
 * Casts by number, so both enums must keep matching values; an undefined DataStatus throws.
 */
using System;

namespace Vantro.UI.Utilities;

public static class LoadingStatusExtensions
{
    public static LoadingAnimatorStatus ToLoadingAnimatorStatus(this DataStatus dataStatus) => Enum.IsDefined(dataStatus)
        ? (LoadingAnimatorStatus)dataStatus
        : throw new ArgumentOutOfRangeException(nameof(dataStatus), dataStatus, null);
}
