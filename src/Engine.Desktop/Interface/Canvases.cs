/*
 * Turns the shown graphics into quads and draws them in their listed order, gathering neighbours
 * into one call. Draw walks the list, Begin sets matrix and density when the canvas changes, and
 * each graphic sets quads.Matrix and quads.Cut before it adds quads. A run is a stretch of quads
 * that share one matrix, texture and blur, and EndRun has to close it before any of these changes.
 * DrawRuns uploads the quads and draws the waiting runs, at the end of the list or when the sheet
 * calls it.
 */
using Raylib_cs;

namespace Engine;

/// <summary>Draws the interface over the world, as <see cref="Arrangement"/> lists it.</summary>
sealed class Canvases
{
    /// <summary>What is nearer is painted no finer: a few such signs would fill the sheet again and again.</summary>
    const float sharpestMetres = 2;

    readonly ShaderProgram shader = new("canvas.vs", "canvas.fs");
    readonly Sheet sheet;
    readonly Quads quads = new();
    readonly Frosting frosting = new();

    /// <summary>What is drawn by one call: up to which corner, and with what; without a texture of its own, with the sheet.</summary>
    readonly List<(int End, Matrix4x4 ToPicture, uint? Texture, float Blur)> runs = [];

    Canvas? canvas;
    Matrix4x4 fromWorld, toPicture;

    /// <summary>Pixels of the screen to a unit of the canvas's space.</summary>
    float density;

    /// <summary>
    /// Should the sheet call this while it is asked for a spot, the quads added so far are drawn,
    /// and the new one, added afterwards, falls into the next run.
    /// </summary>
    public Canvases() => sheet = new(DrawRuns);

    public void Draw()
    {
        if (Arrangement.Shown.Count == 0)
            return;
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.EnableColorBlend();
        // Makes the first graphic go through Begin even if its canvas was the last one before:
        // camera, window size and transforms may have changed since.
        canvas = null;
        foreach (var shown in Arrangement.Shown)
        {
            if (shown.Canvas != canvas)
                Begin(shown.Canvas);
            // Density is 0 for a canvas in the world when there is no main camera, or when it lies
            // no farther than the near plane.
            if (density > 0 && shown.Alpha > 0)
                Draw(shown);
        }
        DrawRuns();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
    }

    /// <summary>
    /// On the screen a unit is a pixel, counted from the lower left: in a window 1280 wide, x = 320
    /// goes to 320 * 2 / 1280 - 1 = -0.5. In the world, density follows from the canvas's depth and
    /// its X scale.
    /// </summary>
    void Begin(Canvas next)
    {
        // The waiting quads still need the old toPicture, which EndRun stores with their run.
        EndRun();
        (canvas, fromWorld) = (next, next.FromWorld);
        (density, toPicture) = next.Space == CanvasSpace.Screen
            ? (1, Matrix4x4.CreateScale(2f / Screen.Width, 2f / Screen.Height, 1) * Matrix4x4.CreateTranslation(-1, -1, 0))
            : Camera.Main is not { } camera ? (0, default)
            : (PixelsPerMetre(camera, next.Transform.Position) * next.Transform.Scale.X, next.Transform.Matrix * camera.View * camera.Projection);
    }

    static float PixelsPerMetre(Camera camera, Vector3 at)
    {
        // Depth along the view, not the straight distance. Where the camera sees 4 metres of
        // height, a window 1080 high gives 270 pixels to a metre.
        var away = Vector3.Dot(at - camera.Transform.Position, camera.Transform.Forward);
        return away > camera.Near ? Screen.Height / camera.HeightSeen(MathF.Max(away, sharpestMetres)) : 0;
    }

    /// <summary>
    /// Called without a texture before quads that need their own, and with it after them. If no
    /// corner was added since the last End, no run is made, so a needless call changes nothing.
    /// </summary>
    void EndRun(uint? texture = null, float blur = 0)
    {
        if (quads.Count > (runs.Count > 0 ? runs[^1].End : 0))
            runs.Add((quads.Count, toPicture, texture, blur));
    }

    void DrawRuns()
    {
        EndRun();
        if (runs.Count == 0)
            return;
        quads.Upload();
        var first = 0;
        foreach (var (end, toPicture, texture, blur) in runs)
        {
            // Frosting is made when its run comes up, after the runs before it are drawn. The
            // shader is put to use again for each run, whatever Make has left in use.
            var read = blur > 0 ? frosting.Make(blur) : texture ?? sheet.Texture;
            shader.Use();
            shader.Set("toPicture", toPicture);
            shader.SetTexture("sheet", 9, read);
            quads.Draw(first, end);
            first = end;
        }
        runs.Clear();
    }

    void Draw(ShownGraphic shown)
    {
        // From the element through the world into the canvas's space, of which the flat part is
        // kept. Matrix has to be set before Cut, which is measured in the element's own units.
        var matrix = shown.Graphic.Transform.Matrix * fromWorld;
        quads.Matrix = new(matrix.M11, matrix.M12, matrix.M21, matrix.M22, matrix.M41, matrix.M42);
        quads.Cut = CutOf(shown.Within, quads.Matrix);
        var tint = shown.Graphic.StateTint;
        tint.A *= shown.Alpha;
        if (shown.Graphic is Label label)
            Draw(label, tint);
        else if (shown.Graphic is Picture picture)
            Draw(picture, tint);
    }

    /// <summary>A mask as an element sees it. What is turned isn't cut.</summary>
    static Area CutOf(Area within, Matrix3x2 matrix)
    {
        if (within == Area.Everywhere || matrix.M12 != 0 || matrix.M21 != 0 || matrix.M11 <= 0 || matrix.M22 <= 0)
            return Area.Everywhere;
        // Undoes scale and shift: at scale 2 and shift 100, a mask from 100 to 300 becomes 0 to
        // 100. Scales of zero or less have returned above, so nothing is divided by zero.
        var scale = new Vector2(matrix.M11, matrix.M22);
        return new((within.Low - matrix.Translation) / scale, (within.High - matrix.Translation) / scale);
    }

    void Draw(Picture picture, Colour tint)
    {
        // Taken before the picture's own tint goes in: frost fades with the element, not with that
        // tint.
        var alpha = tint.A;
        tint = picture.Tint * tint;
        var whole = new Area(picture.Rect.Corner, picture.Rect.Corner + picture.Rect.Size);
        // Cutting instead of shrinking keeps a sprite from being squeezed, and holds for frost and
        // skin too. The cut stays until the next graphic sets its own.
        quads.Cut = quads.Cut.Cut(Filled(whole, picture));
        if (picture.Blur > 0 && canvas!.Space == CanvasSpace.Screen)
            Frost(whole, picture.Blur, alpha);
        if (picture.Skin is { } skin)
            Draw(skin, whole, tint);
        else if (picture.ShownSprite is null)
            quads.Add(whole, -whole.High, whole.High, tint, tint, new(1e6f, 1e6f, 0, 0));
        if (picture.ShownSprite is not { } sprite)
            return;
        var area = picture.KeepsShape ? Shaped(whole, sprite) : whole;
        if (picture.Offset == default)
        {
            Draw(picture, sprite, area, tint);
            return;
        }
        quads.Cut = quads.Cut.Cut(area);
        var size = area.High - area.Low;
        // Four copies, two by two, fill the area however it is scrolled. An offset of 1.25 leaves
        // 0.25, so copies start at -0.25 and 0.75 of the width; -0.25 leaves 0.75, as Floor rounds
        // down. The cut hides what sticks out.
        var first = area.Low - (picture.Offset - new Vector2(MathF.Floor(picture.Offset.X), MathF.Floor(picture.Offset.Y))) * size;
        for (var i = 0; i < 4; i++)
        {
            var low = first + size * new Vector2(i % 2, i / 2);
            Draw(picture, sprite, new(low, low + size), tint);
        }
    }

    void Draw(Picture picture, Sprite sprite, Area area, Colour tint)
    {
        // Fill is handed on for Around alone, as Filled has already cut the other directions.
        if (picture.OwnPixels)
            DrawAlone(sprite, area, tint, picture.Grey);
        else
            Draw(sprite, area, tint, picture.From == FillFrom.Around ? picture.Fill : 1, picture.Grey);
    }

    void Frost(Area area, float blur, float alpha)
    {
        EndRun();
        // The copy is coarse even where it isn't blurred, so a weak blur lets the sharp picture through.
        var tint = Colour.White with { A = alpha * MathF.Min(blur * 4, 1) };
        // Here a unit is a pixel, so the place divided by the window's size is where to read the
        // frosted picture: it lies exactly over what it blurs. A blur of 0.1 gets 0.4 of the
        // alpha, and 0.25 or more all of it.
        var screen = new Vector2(Screen.Width, Screen.Height);
        quads.Add(area, Vector2.Transform(area.Low, quads.Matrix) / screen, Vector2.Transform(area.High, quads.Matrix) / screen, tint, tint);
        EndRun(blur: blur);
    }

    void DrawAlone(Sprite sprite, Area area, Colour tint, float grey)
    {
        EndRun();
        // The lower edge reads at 1 and the upper at 0, as pictures count their rows from the top.
        quads.Add(area, Vector2.UnitY, Vector2.UnitX, tint, tint, new(0, 0, grey, 0));
        EndRun(CardSprites.Of(sprite).Id);
    }

    static Area Filled(Area whole, Picture picture)
    {
        // Around is left to the sprite's quad, except at 0: there that quad would take 0 for a
        // whole picture, so the last case below cuts it to an empty area.
        if (picture.Fill >= 1 || picture.From == FillFrom.Around && picture.Fill > 0)
            return Area.Everywhere;
        var (low, high) = (whole.Low, whole.High);
        var size = (high - low) * Math.Clamp(picture.Fill, 0, 1);
        return picture.From switch
        {
            FillFrom.Left => new(low, high with { X = low.X + size.X }),
            FillFrom.Right => new(low with { X = high.X - size.X }, high),
            FillFrom.Bottom => new(low, high with { Y = low.Y + size.Y }),
            _ => new(low with { Y = high.Y - size.Y }, high),
        };
    }

    static Area Shaped(Area whole, Sprite sprite)
    {
        Vector2 room = whole.High - whole.Low, shape = new(sprite.Width, sprite.Height);
        // The smaller ratio lets both sides fit: a square sprite of 50 in a room of 200 by 100
        // grows by 2 and is centred from 50 to 150 across.
        var size = shape * MathF.Min(room.X / shape.X, room.Y / shape.Y);
        return new(whole.Low + (room - size) / 2, whole.Low + (room + size) / 2);
    }

    void Draw(Skin skin, Area whole, Colour tint)
    {
        Vector2 half = (whole.High - whole.Low) / 2, middle = whole.Low + half;
        // Corners can't be rounder than half the shorter side: 20 at most for a box of 100 by 40.
        var round = Vector4.Min(skin.Round, new(MathF.Min(half.X, half.Y)));
        void Box(float beyond, float line, float soft, Colour upper, Colour lower)
        {
            // The quad grows by what lies beyond the edge while half, the shape itself, stays. Its
            // corners carry their distance from the middle.
            var reach = half + new Vector2(beyond);
            if (upper.A > 0 || lower.A > 0)
                quads.Add(new(middle - reach, middle + reach), -reach, reach, upper * tint, lower * tint, new(half, line, soft), round);
        }
        if (skin.Shadow > 0)
            Box(skin.Shadow, 0, skin.Shadow, skin.ShadowColour, skin.ShadowColour);
        Box(1, 0, 0, skin.Upper, skin.Lower);
        if (skin.Line > 0)
            Box(1, skin.Line, 0, skin.LineColour, skin.LineColour);
    }

    /// <param name="around">How much of it is seen, clockwise from the top.</param>
    void Draw(Sprite sprite, Area area, Colour tint, float around = 1, float grey = 0)
    {
        // The height on the screen tells the sheet how large a copy of the sprite is wanted.
        var pixels = (area.High.Y - area.Low.Y) * Density(quads.Matrix);
        var spot = sheet.Picture(sprite, (int)MathF.Round(pixels));
        Vector2 low = new(spot.UpperLeft.X, spot.LowerRight.Y), high = new(spot.LowerRight.X, spot.UpperLeft.Y);
        // A whole picture is passed as 0, not 1, just as where no part is asked for.
        quads.Add(area, low, high, tint, tint, new(0, 0, grey, around < 1 ? around : 0), new((low + high) / 2, (high.X - low.X) / 2, (high.Y - low.Y) / 2));
    }

    /// <summary>
    /// The length of the matrix's first row is the X scale, however the element is turned.
    /// </summary>
    float Density(Matrix3x2 matrix) => new Vector2(matrix.M11, matrix.M12).Length() * density;

    void Draw(Label label, Colour tint)
    {
        // Four copies lie under the letters, each shifted by 0.05 of the size both ways: 2 units
        // for a size of 40.
        if (label.Outline.A > 0)
            for (var corner = 0; corner < 4; corner++)
                Draw(label, tint, new Vector2(corner % 2 - 0.5f, corner / 2 - 0.5f) * (label.Size * 0.1f), label.Outline);
        Draw(label, tint, Vector2.Zero, null);
    }

    /// <param name="only">One colour for all letters, whatever theirs is.</param>
    void Draw(Label label, Colour tint, Vector2 shift, Colour? only)
    {
        var (layout, start) = (label.Layout, label.Start);
        // The layout counts downwards from the top, the canvas upwards from the lower corner, so
        // heights are turned round here and for each letter.
        var upperLeft = label.Rect.Corner + new Vector2(start.X, label.Rect.Size.Y - start.Y) + shift;
        foreach (var line in layout.Lines)
        {
            var inset = label.Inset(line);
            for (var i = line.First; i < line.End; i++)
                Draw(layout.Letters[i], upperLeft + new Vector2(inset, 0), only ?? label.ColourOf(layout.Letters[i].Letter), tint);
        }
    }

    void Draw(PlacedLetter letter, Vector2 upperLeft, Colour colour, Colour tint)
    {
        var style = letter.Letter.Style;
        var at = upperLeft + new Vector2(letter.At.X, -letter.At.Y);
        if (letter.Letter.Picture is { } picture)
        {
            var low = at - new Vector2(0, style.Font.Descent * style.Size * 0.8f);
            // A picture among letters takes the alpha of the letter's colour, not its hue.
            Draw(picture, new(low, low + new Vector2(letter.Advance, style.Size)), tint with { A = tint.A * colour.A * style.Alpha });
            return;
        }
        if (letter.Letter.Character <= ' ')
            return;
        colour *= tint;
        colour.A *= style.Alpha;

        var scale = Density(quads.Matrix);
        var size = style.Size * scale;
        // Still means upright on a screen canvas, with no scale beyond the canvas's own.
        var isStill = canvas!.Space == CanvasSpace.Screen && quads.Matrix.M12 == 0 && scale == canvas.Transform.Scale.X;
        var shift = 0;
        if (isStill)
        {
            // On whole pixels lines are sharp; across, a quarter is near enough.
            var place = Vector2.Transform(at, quads.Matrix);
            // With four shifts, 10.3 gives 41: pixel 10 and shift 1. Floor keeps the shift from 0
            // to 3 left of the edge as well: -0.3 gives -1, which is pixel -1 and shift 3.
            var quarter = MathF.Floor(place.X * Sheet.Shifts + 0.5f);
            shift = (int)(quarter - MathF.Floor(quarter / Sheet.Shifts) * Sheet.Shifts);
            // Back into the element's units, since the quad goes through the matrix again.
            at = (new Vector2(MathF.Floor(quarter / Sheet.Shifts), MathF.Round(place.Y)) - quads.Matrix.Translation) / scale;
        }
        else
            // What moves nearer or grows would need new letters in every frame.
            size = MathF.Pow(2, MathF.Ceiling(MathF.Log2(size) * 2) / 2);
        // For what isn't still, sizes go up to the next half power of two: 20 pixels become about
        // 22.6, and all up to that share one painted letter.
        var spot = sheet.Letter(style.Font, letter.Glyph, Math.Clamp(size, 4, 300), shift);
        if (spot.Size.X == 0)
            return;
        // Units to a painted pixel. It needs the same clamp as above, so that a letter painted
        // larger or smaller than asked for still comes out at its style's size.
        var unit = style.Size / Math.Clamp(size, 4, 300);
        var corner = at + spot.Offset * unit;
        quads.Add(new(corner - new Vector2(0, spot.Size.Y * unit), corner + new Vector2(spot.Size.X * unit, 0)),
            new(spot.UpperLeft.X, spot.LowerRight.Y), new(spot.LowerRight.X, spot.UpperLeft.Y), colour, colour);
    }
}
