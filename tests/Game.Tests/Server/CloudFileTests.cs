using System.Collections.Generic;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Threading.Tasks;
using Orvex.LocalServer.Messages.Platform;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class CloudFileTests : ServerBench
{
    [Fact]
    public async Task ASignedLinkReadsAndWritesOneFile()
    {
        var account = await NewAccount();
        var player = (string)account["instance_account"]!["account_id"]!;
        using var signed = await Platform(
            HttpMethod.Post, $"/accounts/v1/storage/{player}/signed_urls", new() { ["session_id"] = (string)account["session_id"]! });
        var envelope = ServiceResponse.Parser.ParseFrom(await signed.Content.ReadAsByteArrayAsync());
        var file = FileSignedURLsHolder.Parser.ParseFrom(envelope.EntityGroups.Single().Group).Files.Single(file => file.Name == "startup");
        Assert.Empty(await Http.GetByteArrayAsync(file.GetUrl));

        using var form = new MultipartFormDataContent();
        foreach (var field in file.PostData.FormFields)
        {
            form.Add(new StringContent(field.Value), field.Name);
        }

        form.Add(new ByteArrayContent([1, 2, 3]), "file", "startup");
        var body = await form.ReadAsByteArrayAsync();
        var tags = new List<string>();
        for (var attempt = 0; attempt < 2; attempt++)
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, file.PostData.Url) { Content = new ByteArrayContent(body) };
            request.Content.Headers.ContentType = form.Headers.ContentType;
            request.Headers.Add("X-TRANSACTION-ID", "upload");
            using var upload = await Http.SendAsync(request);
            Assert.Equal(HttpStatusCode.OK, upload.StatusCode);
            tags.Add(upload.Headers.ETag!.Tag);
        }

        // The client knows its own copy by the tag.
        Assert.Equal(tags[0], tags[1]);
        Assert.Equal([1, 2, 3], await Http.GetByteArrayAsync(file.GetUrl));

        await Control("clock 7200");
        using var late = await Http.GetAsync(file.GetUrl);
        Assert.Contains("<Code>ExpiredToken</Code>", await late.Content.ReadAsStringAsync());
    }
}
