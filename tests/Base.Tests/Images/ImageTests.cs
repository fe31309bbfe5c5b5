/*
 * Checks how pictures get from files to the screen: reading and caching, picking one from the
 * device, making room, and the small converters for colours and inline pictures. Each test works
 * in a temporary folder set as Folders.Data, with the covers of save 1 below it. Files are read in
 * the background while the loop runs, so a test starts a read, calls Settle and only then looks at
 * the pixels. Machine.Device is static, and tests that replace it put a QuietDevice back.
 */
namespace KEL.Tests;

public sealed class ImageTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("backline").FullName;

    public ImageTests()
    {
        Loop.Reset();
        Folders.Data = folder;
        // Write doesn't create folders, so this one has to exist first.
        Directory.CreateDirectory(folder + "/Save 1/Covers");
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void A_file_is_read_once_until_it_is_written_anew()
    {
        var path = Write("Disc1", new Rgba(1, 0, 0));
        var (source, gray) = (ResourceImageConverter.Convert(path), ResourceImageConverter.Convert(path, "gray"));
        // The size is known at once, while version 0 shows that the pixels haven't been read; the
        // read makes it 1.
        Assert.Equal((1, 0), (source!.Width, source.Picture!.Version));
        Settle();
        Assert.Equal((new Rgba(1, 0, 0), 1), (source.Picture[0, 0], source.Picture.Version));
        Assert.Same(source, ResourceImageConverter.Convert("file://" + path));
        // A path from another installation is matched by its part from the save folder on, so
        // saved paths outlive a move.
        Assert.Same(source, ResourceImageConverter.Convert("/another/installation/Save 1/Covers/Disc1.png"));
        // Gray is a source of its own: pure red, with no green at all, comes out with green at 54
        // of 255.
        Assert.Equal(54 / 255f, gray!.Picture![0, 0].G, 3);

        Write("Disc1", new Rgba(0, 0, 1));
        ResourceImageConverter.InvalidateFileCache(path);
        // Invalidating ends the old picture, so whoever shows it has to convert the path again.
        Assert.False(source.Picture.IsAlive);
        var anew = ResourceImageConverter.Convert(path)!.Picture!;
        Settle();
        Assert.Equal(new Rgba(0, 0, 1), anew[0, 0]);

        // 40 bytes keep the PNG's signature and its header with the size, but cut off the pixels.
        // The damage therefore shows only when the pixels are read, and the Convert after that
        // returns null.
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..40]);
        ResourceImageConverter.InvalidateFileCache(path);
        ResourceImageConverter.Convert(path, "nullonerror");
        Settle();
        Assert.Null(ResourceImageConverter.Convert(path, "nullonerror"));
    }

    /// <summary>Whichever file is read first, the one that was asked for last is shown.</summary>
    [Fact]
    public void An_image_shows_what_was_asked_for_last()
    {
        var image = new UiImage("Shown");
        foreach (var color in (Rgba[])[new(1, 0, 0), new(0, 1, 0), new(0, 0, 1)])
            ImageController.LoadImage(Write("Disc" + color, color), 10, image);
        // Nothing is shown before a read has ended, not even the first picture asked for.
        Assert.Null(image.Picture);
        Settle();
        Assert.Equal(new Rgba(0, 0, 1), image.Picture![0, 0]);
    }

    /// <summary>
    /// Fails if reading hasn't ended after 5,000 frames, rather than waiting for ever.
    /// </summary>
    private static void Settle() => Assert.True(Loop.RunUntil(() => !PictureFile.IsReading, frames: 5000, sleep: 1));

    /// <summary>
    /// Who only shows a picture, who wants its path and who wants the picture itself find it in different places, whatever is asked
    /// for before it is there. What has one place stands still.
    /// </summary>
    [Theory]
    [InlineData("Webstore_Header", false, "png", "Merch/header.png"), InlineData("Webstore_Header", true, "png", "Webstore_Header/*.png")]
    [InlineData("Vediza_Header", true, "png", "Vediza/header.png"), InlineData("Vediza_Post", true, "png", "Vediza/*.png")]
    [InlineData("Vediza_Post", true, "gif", "Vediza/*.gif"), InlineData("didazoz", true, "gif", "didazoz/*.gif")]
    [InlineData("Vediza_Header", true, "gif", "Vediza/header.png")]
    public void A_picked_picture_lies_where_the_game_looks_for_it(string key, bool wantsPath, string type, string expected)
    {
        var chosen = $"{folder}/chosen.{type}";
        // The bytes are a PNG even when the name ends in gif, so the place can only follow from
        // the name.
        File.WriteAllBytes(chosen, Pictures.EncodePng(new Picture(30, 20)));
        Machine.Device = new Gallery(chosen);
        (GameManager.savefileNum, ImageController.CurrImage, ImageController.Save) = (1, key, true);
        var (image, told) = (new UiImage("Shown"), "");
        if (wantsPath)
            ImageController.PickImage(10, image, path => told = path);
        else
            ImageController.PickImage(10, image);
        (ImageController.CurrImage, ImageController.Save) = ("Webstore_BG", true);
        // The key has changed and a second pick begins before the first has its file, as Gallery
        // answers only when the loop runs. The first pick must go by the key that was set when it
        // was called.
        ImageController.PickImage(10, null);
        Assert.True(Loop.RunUntil(() => image.Picture is not null, frames: 5000, sleep: 1));

        // Exactly one file may match; the star stands for names that are made up anew.
        var kept = Assert.Single(Directory.GetFiles($"{folder}/Save 1/{Path.GetDirectoryName(expected)}", Path.GetFileName(expected)));
        // Scaled to a width of 10, the height is 20 * 10 / 30 = 6.67, cut to 6.
        Assert.Equal((10, 6), (image.Picture!.Width, image.Picture.Height));
        Assert.Equal(wantsPath ? Path.GetFullPath(kept) : "", told == "" ? "" : Path.GetFullPath(told));
        Machine.Device = new QuietDevice();
    }

    [Fact]
    public void A_picture_that_cant_be_kept_leaves_the_old_one()
    {
        // This also creates the Merch folder that the old picture is written to next.
        Directory.CreateDirectory(folder + "/Save 1/Merch/header.png.new");  // in the way, as a full disk is
        var old = folder + "/Save 1/Merch/header.png";
        File.WriteAllText(old, "old");
        var chosen = folder + "/chosen.png";
        File.WriteAllBytes(chosen, Pictures.EncodePng(new Picture(30, 20)));
        Machine.Device = new Gallery(chosen);
        (GameManager.savefileNum, ImageController.CurrImage, ImageController.Save) = (1, "Webstore_Header", true);
        var image = new UiImage("Shown");
        ImageController.PickImage(10, image);
        // Without this wait Settle could return before the read had begun, and the old file would
        // be unchanged for no reason worth testing.
        Assert.True(Loop.RunUntil(() => PictureFile.IsReading));
        Settle();
        // A picture that couldn't be kept isn't shown either, so the screen and the disk agree.
        Assert.Equal(("old", null), (File.ReadAllText(old), image.Picture));
        Machine.Device = new QuietDevice();
    }

    private sealed class Gallery(string picture) : QuietDevice
    {
        /// <summary>
        /// Posting the answer makes it arrive on a later turn of the loop, after PickImage has
        /// returned.
        /// </summary>
        public override void PickImage(string title, Action<string?> done, bool orVideo = false) => Loop.Post(() => done(picture));
    }

    /// <summary>
    /// Prompts are trimmed, and an empty one is left out altogether. What is typed as hidden gets
    /// weight -1, and the style "None" sends no style_preset.
    /// </summary>
    [Theory]
    [InlineData("Digital Art", " a lake ", "",
        """{"cfg_scale":5,"height":1024,"width":1024,"samples":1,"steps":50,"style_preset":"digital-art","text_prompts":[{"text":"a lake","weight":1}]}""")]
    [InlineData("None", "", "blurry", """{"cfg_scale":5,"height":1024,"width":1024,"samples":1,"steps":50,"text_prompts":[{"text":"blurry","weight":-1}]}""")]
    public void A_cover_is_ordered_with_what_was_typed(string style, string shown, string hidden, string order)
    {
        var painter = new SceneObject("Cover art").Add<CoverArtAI>();
        (painter.positivePrompt.Text, painter.negativePrompt.Text) = (shown, hidden);
        painter.stylePresetCombobox.Selected = painter.stylePresetCombobox.Options.ToList().IndexOf(style);
        Assert.Equal(order, painter.BuildJsonPayload());
    }

    [Fact]
    public void Old_pictures_make_room_for_new_ones()
    {
        ResourceImageConverter.TrimLocalCachesToBudget(maxFileImages: 4);
        // ToList converts all 17 in order before the check, so the first is the oldest.
        var sources = Enumerable.Range(1, 17).Select(disc => ResourceImageConverter.Convert(Write("Disc" + disc, Rgba.White))!).ToList();
        // The first is gone but the second still lives, so 16 are kept although a budget of 4 was
        // asked for.
        Assert.Equal([false, true, true], new[] { 0, 1, 16 }.Select(index => sources[index].Picture!.IsAlive));
    }

    /// <summary>
    /// Three or six digits after a # are read, each of three standing for a doubled one. Anything
    /// else, eight digits with alpha included, gives white with alpha 0.
    /// </summary>
    [Theory]
    [InlineData("#0F8", 0f, 1f, 1f)]
    [InlineData("#FF0000", 1f, 0f, 1f)]
    [InlineData("#GGG", 1f, 1f, 0f)]
    [InlineData("FF0000", 1f, 1f, 0f)]
    [InlineData("#FF00FF80", 1f, 1f, 0f)]
    public void Colours_are_read_or_clear(string text, float red, float green, float alpha)
    {
        var color = StringToColorConverter.Convert(text);
        Assert.Equal((red, green, alpha), (color.R, color.G, color.A));
    }

    /// <summary>
    /// The hex numbers after the underscore are code points, joined by a hyphen if there are
    /// several: 1f3db-fe0f gives two. A name without them drops the picture but keeps its figure.
    /// Text is coloured only when it holds an img mark, and null becomes empty.
    /// </summary>
    [Theory]
    [InlineData("Headliner", "Headliner"), InlineData(null, "")]
    [InlineData("{img:fire_1f525.png} +4  {img:classical-building_1f3db-fe0f} +2", "🔥<color=#10B981> +4  </color>🏛\uFE0F<color=#10B981> +2</color>")]
    [InlineData("{img:nothing_like-it} +1", "<color=#10B981> +1</color>")]
    public void Small_pictures_stand_among_figures(string? text, string shown) => Assert.Equal(shown, InlineImageTextConverter.Convert(text));

    /// <summary>
    /// Writing over an existing name doesn't tell the cache; a test that does so must call
    /// InvalidateFileCache itself.
    /// </summary>
    private string Write(string name, Rgba color)
    {
        var picture = new Picture(1, 1) { [0, 0] = color };
        var path = $"{folder}/Save 1/Covers/{name}.png";
        File.WriteAllBytes(path, Pictures.EncodePng(picture));
        return path;
    }
}
