using System;
using System.Collections.Generic;

namespace Vantro.Client.Core;

public partial class GsErrorHandler
{
    /// <summary>Errors are alike in type, code and category. So a platform's error never is like a game server's.</summary>
    sealed class GSErrorComparer : IEqualityComparer<GSError>
    {
        public bool Equals(GSError? x, GSError? y) =>
            ReferenceEquals(x, y) ||
            x != null && y != null && x.GetType() == y.GetType() && x.Code == y.Code && x.Category == y.Category;

        public int GetHashCode(GSError error) => HashCode.Combine(error.Code, error.Category);
    }
}
