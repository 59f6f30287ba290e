using System.Collections.Generic;
using System.Text;
using Halvane;
using Newtonsoft.Json.Linq;
using Vantro.Engine;

namespace Vantro.Client.Tests.Sdk;

/// <summary>Answers every request of the SDK at once, and keeps what was posted.</summary>
sealed class FakeWeb : IHalvaneWebRequestFactory
{
    public List<JObject> Posted { get; } = new();

    /// <summary>The files by address; others don't exist.</summary>
    public Dictionary<string, byte[]> Files { get; } = new();

    public IHalvaneWebRequest GetPostWebRequest(string url) => new Request(this, url);

    public IHalvaneWebRequest GetWebRequest(string url) => new Request(this, url);

    sealed class Request(FakeWeb web, string url) : IHalvaneWebRequest, IWait
    {
        public bool isHttpError => method != "POST" && !web.Files.ContainsKey(url);
        public bool isNetworkError => false;
        public string url { get; set; } = url;
        public int timeout { get; set; }
        public long responseCode => isHttpError ? 404 : 200;
        public string method { get; set; } = "GET";
        public string? error => null;

        public byte[] uploadData
        {
            set
            {
                method = "POST";
                web.Posted.Add(JObject.Parse(Encoding.UTF8.GetString(value)));
            }
        }

        public byte[] Data => web.Files.GetValueOrDefault(url) ?? [];
        public string Text => Encoding.UTF8.GetString(Data);
        bool IWait.KeepWaiting => false;

        public IWait SendWebRequest() => this;

        public void SetRequestHeader(string name, string value)
        {
        }

        public void Dispose()
        {
        }
    }
}
