#nullable disable
using System.Collections.Generic;
using System.Text;
using Vantro.Networking.Core;

namespace Vantro.OrvexPlatform.Models
{
    /// <summary>What the platform server answers in place of data.</summary>
    public partial class PlatformError : GSError
    {
        public PlatformError() => Type = ErrorType.PLATFORM;

        public Dictionary<string, string[]> Details { get; set; }

        /// <summary>The server writes the message under either of two keys.</summary>
        public string ErrorMessage
        {
            get => Message;
            set => Message = value;
        }

        protected override void BuildSpecificErrorMessage(StringBuilder builder)
        {
            if (Details is not { Count: > 0 })
                return;
            builder.Append("Platform Specific Error Info:\n");
            foreach (KeyValuePair<string, string[]> entry in Details)
                builder.Append($"{entry.Key} => [{string.Join(",", entry.Value ?? System.Array.Empty<string>())}]\n");
        }
    }
}
