/*
 * Covers how requests are compared, how forms are written, and how replies are buffered and named
 * on disk. Requests are equal by kind, path, body and sync level. A form must be serialised after
 * its sections are added, since that step settles the boundary, the body and the headers that
 * depend on them. The buffer tests share no state; each makes a pool of its own.
 */
using System.Globalization;
using System.Text;
using Vantro.Networking.Core;
using Xunit;

namespace Orvex.Client.Tests.Net;

public class HttpRequestTests
{
    [Fact]
    public void Requests_for_the_same_thing_are_equal()
    {
        Assert.Equal(Post("a", "{}"), Post("a", "{}"));
        Assert.NotEqual(Post("a", "{}"), Post("a", "{1}"));
        Assert.NotEqual(Post("a", "{}"), Post("b", "{}"));
        Assert.NotEqual(Post("a", "{}"), Post("a", "{}", SyncLevel.Full));
        Assert.NotEqual<HttpRequest>(new GetRequest("http://s", "a", null, SyncLevel.None), new PostRequest("http://s", "a", null, SyncLevel.None));

        var query = new GetRequest("http://s", "a", null, SyncLevel.None);
        query.AddParam("a", "1");
        query.AddParam("b", "2");
        Assert.Equal("http://s/a?a=1&b=2", query.UrlWithParams);
        // Adding a name again replaces its value and keeps its place in the query.
        query.AddParam("a", "3");
        Assert.Equal("http://s/a?a=3&b=2", query.UrlWithParams);
    }

    [Fact]
    public void A_form_names_a_boundary_that_its_file_does_not_hold()
    {
        var form = new PostFormRequest("http://s", "upload", null, true, "file");
        // The form's first boundary is put into the file itself, which forces SerializeForm to
        // choose another; otherwise a reader would end the file too early.
        byte[] taken = form.BoundaryBytes;
        form.FormSections.Add(new MultipartFormSection("key", Encoding.UTF8.GetBytes("k")));
        form.FormSections.Add(new MultipartFormSection("file", taken, "text/plain", "a\"b.txt"));
        form.SerializeForm();

        string boundary = Encoding.ASCII.GetString(form.BoundaryBytes);
        Assert.NotEqual(taken, form.BoundaryBytes);
        Assert.Equal("multipart/form-data; boundary=" + boundary, form.Headers["Content-Type"]);
        // The quote in the file name is written as %22, since a bare one would close the name. The
        // last boundary ends with two more dashes.
        Assert.Equal(
            $"--{boundary}\r\nContent-Disposition: form-data; name=\"key\"\r\n\r\nk\r\n" +
            $"--{boundary}\r\nContent-Disposition: form-data; name=\"file\"; filename=\"a%22b.txt\"\r\nContent-Type: text/plain\r\n\r\n" +
            $"{Encoding.ASCII.GetString(taken)}\r\n--{boundary}--\r\n",
            Encoding.UTF8.GetString(form.RawBody!));
        // The hash covers the whole body with its boundaries and part headers, not just the file.
        Assert.Equal(HttpClientUtils.MD5Hash(form.RawBody!), form.Headers["Content-MD5"]);
        // FormData gives the bytes of the section called "file", the name passed to the
        // constructor, without any of the framing.
        Assert.Equal(taken, form.FormData);
    }

    /// <summary>A server that goes on for ever doesn't take the whole machine's memory.</summary>
    [Fact]
    public void A_reply_has_an_end()
    {
        var handler = new BufferPoolDownloadHandler(new NetworkBufferPool(1));
        var piece = new byte[1024 * 1024];
        // 32 pieces of 1 MiB fill the allowance exactly and are still taken; a single byte more is
        // refused.
        for (int i = 0; i < 32; i++)
            Assert.True(handler.ReceiveData(piece, piece.Length));
        Assert.False(handler.ReceiveData(piece, 1));
    }

    [Fact]
    public void A_stream_of_chunks_reads_what_was_written()
    {
        var text = new byte[150_000];
        // A fixed seed keeps the bytes the same from run to run.
        new System.Random(1).NextBytes(text);
        using var stream = new NetworkBufferStream(0, new NetworkBufferPool(1));
        stream.Write(text, 0, 70_000);
        stream.Write(text, 70_000, 80_000);
        stream.Position = 0;
        var read = new byte[200_000];
        // The reader asks for 200000 and must be told that 150000 came, with the bytes of both
        // writes in order.
        Assert.Equal(150_000, stream.Read(read, 0, read.Length));
        Assert.Equal(text, read[..150_000]);
        // The position is still at 150000, now past the end, so a read gives 0 instead of old
        // bytes.
        stream.SetLength(10);
        Assert.Equal(0, stream.Read(read, 0, 5));
    }

    /// <summary>Some hashes are negative, and Arabic has an invisible sign before its minus.</summary>
    [Fact]
    public void Copies_have_the_same_names_in_every_language()
    {
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("ar-AE");
        try
        {
            // The name is how a saved copy is found again, so it must not change with the device's
            // language.
            Assert.Equal("-338664325.bin", SerialisedRequestCache.GetHashedFilename("http://s/e"));
        }
        finally { CultureInfo.CurrentCulture = before; }
    }

    static PostRequest Post(string path, string body, SyncLevel sync = SyncLevel.None) => new("http://s", path, null, sync) { Body = body };
}
