/*
 * Paints the clothes, bags and tools a figure wears, one method for each garment or accessory.
 * Outlines and folds are strings of mannequin coordinates, and colours are fetched by name through
 * C. A garment starts as a Cloth or Flap outline, often with shade and folds painted inside it;
 * Top does this for the closed shirts, which add a neckline and their own details. No order is
 * enforced here, so the caller must paint what lies beneath first: things on the back, then
 * shirts, then coats and what is worn over them. HipPockets also sets a flag that Arm reads.
 */
using static Solvira.Studio.People.Geo;

namespace Solvira.Studio.People;

// Clothes, cut for one mannequin (see Figure.B): middle 510, shoulders 630, waist 940, hips 1150.
internal sealed partial class Figure
{
    /// <summary>Rises from the collar to under the skull, which lies behind the turned face; the jaw throws its shadow on it.</summary>
    private void Neck()
    {
        // Mirrors the neck about the middle line with the sign of way: at -1, x 560 becomes 460.
        // The other garments are not mirrored, so their lit side stays on the left.
        SKPoint T(float x, float y, float _ = 0) => B(510 + way * (x - 510), y);
        var skin = C("skin");
        g.Part(Shape("458,420 560,380 572,430 568,520 584,580 604,640 600,700 520,760 440,700 436,600 456,540", T), skin, 0, 80,
            streaks: .08f, deep: Shade(skin, .2f), inside: () =>
            g.Brush(Shape(Away ? "420,400! 446,516! 496,566 560,560 620,520! 640,330"
                : "420,400! 446,520! 500,560 548,574! 564,640 600,760! 720,600 640,330", T), Shade(skin, 1), 2, .3f, 82));
    }

    private void Trousers()
    {
        var c = C("trousers");
        // Both legs are one outline, and the dark plane inside parts them, widening from 5 units
        // at 1300 to 28 at 1580. The cloth starts at 1120, above the default hem of Top at 1210,
        // so a top painted afterwards overlaps the waist.
        Cloth("338,1120! 690,1120! 708,1290 684,1600! 330,1600! 316,1290", c, 34, 85, () =>
        {
            Plane("508,1300! 513,1300! 521,1420 526,1580! 498,1580! 503,1420", Dark(c, .95f), 4, .5f);
            Folds("322,1300,12 380,1340,9 430,1348,1;700,1310,14 630,1350,9 580,1356,1;330,1430,10 390,1474,8 420,1540,1", Dark(c, .5f), 7);
            Folds("350,1240,2 342,1380,14 350,1540,3;566,1380,1 570,1460,8 572,1560,3", Light(c, .6f), 6);
        });
    }

    /// <summary>A closed top; the neckline runs from the right shoulder to the left one.</summary>
    private void Top(string color, string neckline, float hem = 1210, Action? inside = null)
    {
        var c = C(color);
        // Only a hem below 1210 flares. The 1330 of Tunic gives 120 * .16 = 19.2, which moves the
        // lower corners from 322 and 700 to 302.8 and 719.2.
        float flare = MathF.Max(0, hem - 1210) * .16f;
        // The outline goes down the left side, along the hem and up the right side, and the
        // neckline closes it. A neckline must therefore run from larger to smaller x, or the
        // outline would cross itself.
        Cloth($"352,586 302,632 322,760 346,930 332,1080 {322 - flare},{hem}! 512,{hem + 16} {700 + flare},{hem}! 690,1080 676,930 700,760 716,632 664,584 {neckline}", c, 22, 84, () =>
        {
            Plane("650,560 640,700 646,900 626,1080 640,1290 800,1290 800,560", Dark(c, .85f), 9, .7f);
            Folds("300,890,18 390,930,10 490,922,1;306,1010,13 400,1040,8 476,1034,1;722,930,18 630,966,10 530,958,1;716,1050,13 640,1084,8 570,1082,1;700,720,14 650,784,9 590,800,1", Dark(c, .42f), 8);
            Folds("336,650,3 380,622,14 430,640,2;352,900,2 380,940,9 430,950,1", Light(c, .7f), 5);
            // Called after the shared shade and folds, so what a garment adds lies on top of them.
            inside?.Invoke();
        });
    }

    /// <summary>A collarless knitted shirt with three buttons.</summary>
    private void Henley()
    {
        var c = C("shirt");
        Top("shirt", "606,566! 592,600 552,626 496,626 456,598 444,566!", 1210, () =>
        {
            // Nine short ribs, 30 apart, form the knitted edge just above the hem. Their ends are
            // written for a hem of 1210 and would not follow another one.
            for (int x = 400; x <= 640; x += 30)
                Folds($"{x},1150,1.6 {x},1215,1.6", Dark(c, .5f), 1);
            Folds("400,1146,2 510,1156,2 640,1146,2", Dark(c, .6f), 1.5f);
        });

        Flap("490,622! 528,624! 530,800! 492,800!", Light(c, .2f), c);
        foreach (int y in new[] { 690, 736, 782 })
        {
            // Only the centre goes through B. The button is then drawn in picture units, so its
            // size does not change with the build, and its shadow comes first, slightly to the
            // right and below.
            var p = B(510, y);
            g.Fill(Oval(p.X + 1.5f, p.Y + 2, 6, 6), Dark(c, 1.2f));
            g.Fill(Oval(p.X, p.Y, 5.5f, 5.5f), C("trousers"));
        }
    }

    private void RollNeck()
    {
        var c = C("shirt");
        Top("shirt", "604,566! 560,590 490,590 446,566!");
        // The rolled collar reaches from 516 to 618 and hides the neckline of the top, which lies
        // between 566 and 590. It has to come after Top.
        Flap("444,520 470,534 520,540 570,534 602,516 612,560 606,596 560,616 500,618 450,602 438,566", Light(c, .1f), c, () =>
        {
            Plane("540,500 556,640 660,640 660,480", Dark(c, .8f), 4);
            Folds("470,540,1 474,570,3 480,606,1;510,544,1 512,576,3 514,612,1;548,544,1 552,576,3 552,610,1;580,536,1 586,566,3 586,600,1",
                Dark(c, .4f), 1.5f);
        });
    }

    private void Shirt()
    {
        var c = C("shirt");
        Top("shirt", "604,566! 570,640 516,700! 470,640 446,566!", 1210, () => Folds("514,700,2 510,900,2 506,1200,2", Dark(c, .6f), 1.5f));
        // The two halves of the collar meet near 514,700, the lowest point of the neckline, so a
        // change to one of the three strings needs the others changed too. The left half is
        // lighter because the light comes from that side.
        Flap("446,520! 430,560 440,620 470,676! 514,700! 480,640 456,590", Light(c, .25f), c);
        Flap("602,516! 622,560 612,620 580,676! 518,702! 560,640 590,586", Dark(c, .1f), c);
    }

    private void StripedShirt()
    {
        var c = C("shirt");
        Top("shirt", "620,566! 596,604 552,622 496,622 452,604 436,566!", 1210, () =>
        {
            // Gives eleven stripes, from 640 to 1220. Each sags in the middle, by up to 24 units,
            // so that it seems to go round the body.
            for (int y = 640; y < 1230; y += 58)
                g.Brush(Tube($"280,{y + 8},11 400,{y + 20},12 520,{y + 24},12 640,{y + 18},12 760,{y},11", B), C("stripes"), 2, .35f, 4);
            // Repeats the outline of the shade in Top, which the stripes have just covered. The
            // alpha of 130 lets them show through.
            Plane("650,560 640,700 646,900 626,1080 640,1290 800,1290 800,560", Dark(c, 1).WithAlpha(130), 9, .7f);
        });
    }

    private void Tunic()
    {
        var c = C("shirt");
        // The longer hem makes Top flare. The added folds begin at 1060, below the waist, and run
        // past the hem at 1330.
        Top("shirt", "606,566! 580,620 530,700! 476,640 444,566!", 1330, () =>
        {
            Folds("420,1060,2 400,1180,14 390,1340,8;520,1060,2 530,1180,14 526,1340,8;620,1060,2 640,1180,14 650,1340,8", Dark(c, .65f),
                7);
            Folds("360,1060,2 350,1180,12 344,1340,8;470,1060,2 466,1180,10 466,1340,6", Light(c, .6f), 6);
        });

        Flap("444,540! 430,580 470,660 526,724! 534,700! 490,640 460,580", C("accent"), c);
        Flap("606,540! 622,580 590,660 540,724! 530,700! 568,630 590,580", Dark(C("accent"), .3f), c);
    }

    // ---------- coats ----------
    /// <summary>The inside of a long coat, painted before the legs.</summary>
    private void CoatBack() => g.Fill(Shape("360,900! 660,900! 690,1600! 320,1600!", B), Dark(C("coat"), 1.25f));

    /// <summary>
    /// Has to be painted before the neck. It spans 410 to 640, while the neck spans 436 to 604 when
    /// way is 1, so the collar shows on both sides of it.
    /// </summary>
    private void CollarBack() => g.Fill(Shape("410,560 430,506 520,490 610,504 640,560 600,640 460,640", B), Dark(C("coat"), 1.2f));

    /// <summary>Two open fronts down to the hem; longer coats flare.</summary>
    private void OpenFronts(float hem, float flare)
    {
        var c = C("coat");
        // The outer corner moves by the full flare and the inner one by .3 of it. A flare of 40
        // puts the right front at 756 and 592 and the left one at 264 and 438, so the opening at
        // the hem grows from 130 to 154.
        Cloth($"596,566! 664,584 712,630 700,760 676,930 692,1080 {716 + flare},{hem}! {580 + flare * .3f},{hem + 22}! 566,1100 586,900 562,760 576,640", c, 40, 82, () =>
        {
            Plane("650,560 640,700 650,900 630,1080 650,1600 800,1600 800,560", Dark(c, .95f), 9, .7f);
            Folds("724,900,20 650,952,11 580,964,1", Dark(c, .6f), 7);
            // These folds reach down to 1560, so short coats go without them.
            if (hem > 1300)
                Folds("620,1120,2 626,1300,15 640,1560,10", Dark(c, .8f), 7);
        });

        Cloth($"440,566! 352,586 302,632 322,760 346,930 326,1080 {304 - flare},{hem - 6}! {450 - flare * .3f},{hem + 20}! 464,1100 444,900 466,760 452,640", c, 20, 82, () =>
        {
            Plane("424,600 444,760 424,900 446,1100 430,1600 520,1600 520,600", Dark(c, .7f), 6);
            Folds("296,876,20 370,916,11 446,912,1;300,990,13 370,1012,8 436,1002,1", Dark(c, .5f), 7);
            Folds("330,616,4 376,612,14 420,646,2", Light(c, .7f), 5);
            if (hem > 1300)
            {
                Folds("390,1120,2 380,1300,14 370,1560,8", Dark(c, .7f), 7);
                Folds("346,1140,2 330,1300,12 316,1560,8", Light(c, .6f), 6);
            }
        });
    }

    private void ChestPockets()
    {
        var c = C("coat");
        // Spanner repeats this left pocket with the same outline and colour to cover the foot of
        // the tool, so the two have to change together.
        Flap("352,726! 438,734! 436,772! 394,784 354,764!", Light(c, .15f), c);
        Flap("590,734! 676,726! 674,764! 634,784 592,772!", Dark(c, .3f), c);
    }

    /// <summary>
    /// Tells Arm that there are pockets to paint over a hand whose gesture has Pocket set. It is
    /// set by HipPockets, which therefore has to run before the arms.
    /// </summary>
    private bool pockets;
    private void HipPockets()
    {
        pockets = true;
        HipPocket(-1);
        HipPocket(1);
    }

    /// <summary>Painted once more over a hand that went in.</summary>
    private void HipPocket(int side)
    {
        // Shared by HipPockets and Arm, so the second painting falls exactly on the first and
        // hides only the hand.
        var c = C("coat");
        if (side < 0)
            Flap("432,1062! 456,1092 452,1204! 360,1222 302,1196! 300,1176!", Light(c, .05f), c);
        else
            Flap("586,1064! 562,1092 568,1206! 660,1222 722,1196! 720,1176!", Dark(c, .3f), c);
    }

    private void Collar(float wide)
    {
        var c = C("coat");
        // Moves the outer edge by wide and some of the heights by .4 of it, while the inner edge
        // at the neck stays. At 20, the outer point 384 goes to 364 and the tip at 716 drops to
        // 736. At 0 the collar has its basic shape.
        float w = wide;
        Flap($"438,{486 - w * .4f}! {404 - w * .4f},520 {384 - w},584 {392 - w},{650 + w * .4f}! 452,{716 + w}! 470,650 446,590 440,530",
            Light(c, .12f), c);
        Flap($"612,{490 - w * .4f}! {642 + w * .4f},530 {656 + w},590 {642 + w},{656 + w * .4f}! 576,{722 + w}! 560,660 594,600 608,540",
            Dark(c, .15f), c);
    }

    private void Hood()
    {
        var c = C("coat");
        var lining = C("lining");
        Flap("440,500! 396,520 350,566 346,616 400,650 456,706! 476,660 452,600 440,550", Light(c, .15f), c, () =>
            Folds("420,530,1 384,580,9 410,640,1", Dark(c, .6f), 4));
        Flap("610,500! 656,520 704,566 706,616 650,652 584,710! 560,660 592,600 606,550", Dark(c, .15f), c, () =>
            Folds("640,530,1 664,590,10 620,650,1", Dark(c, .9f), 4));
        // The lining follows the inner edges of the two halves and is painted last, so it covers
        // the seam on both sides.
        g.Fill(Tube("440,508,5 446,560,6 462,620,6 470,668,3", B), lining);
        g.Fill(Tube("610,508,5 602,560,6 580,624,6 566,668,3", B), Dark(lining, .5f));
    }

    private void Patches()
    {
        var c = C("coat");
        // The stitches run just inside the edges of the patch and take a lighter tone of its own
        // colour, so outline and stitches have to be moved together.
        void Patch(string p, string color, string stitches)
        {
            Flap(p, C(color), c);
            Folds(stitches, Light(C(color), 1), 1);
        }

        // The lower patches reach down to 1440, so they need a coat with a hem below that.
        Patch("340,1290! 420,1280! 426,1370! 346,1380!", "patch1", "350,1300,1.6 410,1292,1.6;354,1370,1.6 416,1362,1.6");
        Patch("610,880! 668,868! 672,940! 616,950!", "patch2", "618,890,1.6 662,880,1.6;622,940,1.6 664,932,1.6");
        Patch("620,1330! 700,1340! 692,1440! 614,1430!", "patch3", "630,1342,1.6 690,1350,1.6;624,1420,1.6 682,1428,1.6");
        Patch("352,740! 420,746! 416,800! 352,796!", "patch2", "360,750,1.6 412,754,1.6");
    }

    // ---------- worn over ----------
    private void Neckerchief()
    {
        var c = C("scarf");
        // The last colour passed to Flap is that of the cloth beneath, here the shirt. Worn over
        // something else, the scarf would still be painted as lying on a shirt.
        Flap("446,556! 470,578 520,586 570,574 600,548! 612,600 570,636 540,648! 530,700 506,742! 484,690 476,644! 446,620", c, C("shirt"));
        Folds("456,590,1 490,612,6 530,618,2;596,580,1 570,606,7 540,622,2;500,640,2 506,670,6 506,720,1", Dark(c, .9f), 2);
    }

    private void Waistcoat()
    {
        var c = C("waistcoat");
        Flap("640,578! 676,640 664,760 690,800! 676,930 690,1080 694,1160! 600,1190 520,1236! 512,1180! 512,800! 560,700 610,620",
            Dark(c, .15f), C("shirt"), () =>
            {
                Plane("630,560 630,900 610,1080 630,1250 800,1250 800,560", Dark(c, .9f), 9);
                Folds("712,886,18 620,944,10 534,952,1",
            Dark(c, .6f), 7);
            });
        // The left front comes second and reaches x 516, while the right one starts at 512, so it
        // overlaps by 4 units. The buttons follow at 516, on that edge.
        Flap("392,578! 350,640 356,760 330,800! 346,930 332,1080 326,1160! 420,1190 496,1236! 516,1180! 516,800! 466,700 420,620", c,
            C("shirt"), () =>
            { Folds("316,886,18 400,944,10 494,950,1", Dark(c, .55f), 7); Folds("380,620,2 366,720,11 350,800,2", Light(c, .9f), 5); });
        foreach (int y in new[] { 850, 930, 1010, 1090 })
        {
            var p = B(516, y);
            g.Fill(Oval(p.X + 3, p.Y + 4, 8, 8), Dark(c, 1.3f));
            g.Fill(Oval(p.X, p.Y, 8, 8), C("metal"));
        }

        // The chain starts beside the button at 930 and sags to the pocket. The pocket is painted
        // after it and covers its end, so the chain seems to go in.
        Folds("516,934,2 450,1000,2.4 372,986,2", C("metal"), 1);       // watch chain
        Flap("372,980! 440,972! 442,994! 374,1004!", Light(c, .2f), c);
    }

    private void Apron()
    {
        var c = C("apron");
        var shirt = C("shirt");
        // The straps start at 740, just below the top edge of the bib. The bib is painted after
        // them and hides those ends.
        Band("452,740,8 444,640,8 456,548,7", Dark(c, .1f), shirt);
        Band("592,740,8 602,640,8 594,548,7", Dark(c, .3f), shirt);
        Flap("440,728! 516,740 604,724! 616,830 664,930 690,1000 702,1160 696,1380 660,1446 512,1460 362,1446 322,1380 318,1160 336,1000 374,930 428,840", c, shirt, () =>
        {
            Plane("640,700 612,900 640,1100 610,1500 800,1500 800,700", Dark(c, .9f), 10, .7f);
            Folds("324,984,18 430,1026,11 536,1012,1;706,984,18 600,1036,11 520,1022,1;420,1240,2 400,1340,12 406,1450,6;610,1240,2 620,1340,12 600,1450,6", Dark(c, .55f), 7);
            Folds("456,760,2 450,850,12 410,930,2;350,1060,2 338,1200,14 346,1380,4", Light(c, .7f), 6);
        });

        Band("356,968,6 430,988,8 520,994,8 610,986,8 668,962,6", Dark(c, .25f), c);
        Flap("412,1100! 616,1094! 606,1226! 514,1248 422,1232!", Light(c, .1f), c, () =>
            Folds("512,1100,1.5 514,1240,1.5", Dark(c, .8f), 1.5f));
    }

    /// <summary>What the forager found on the way, stuck in the apron pocket.</summary>
    private void Herbs()
    {
        var leaf = C("leaf");
        foreach (var (stem, a) in new[] { ("560,1110,2 566,1050,2 590,1000,1.4", -1), ("544,1110,2 536,1050,2 520,1010,1.4", 1),
            ("552,1110,2 552,1040,2 556,980,1.4", 0) })
        {
            g.Fill(Tube(stem, B), Dark(leaf, .6f));
            // The last point of the stem is its tip, still in mannequin coordinates, so each leaf
            // passes through B once, after its offset is added.
            var p = Parse(stem)[^1];
            for (int i = 0; i < 5; i++)
            {
                // Alternates between -1 and 1, placing the leaves 11 units to the left and right
                // in turn. Five leaves go down from the tip in steps of 15, so the last is 60
                // below it.
                int s = i % 2 * 2 - 1;
                var q = B(p.X - a * i * 4.5f + s * 11, p.Y + i * 15);
                g.Part(Oval(q.X, q.Y, 14, 7, s * 32 - 12 * a), i % 2 == 0 ? leaf : Light(leaf, .6f), 4, 30);
            }
        }

        // Repeats the upper rim of the apron pocket over the stems, which end at 1110, so they
        // seem to stand inside. Apron must be painted before this method.
        Flap("412,1100! 616,1094! 614,1124! 414,1130!", Light(C("apron"), .16f), C("apron"));
    }

    private void Spanner()
    {
        var c = C("metal");
        g.Part(Join(Tube("404,760,7 398,700,7", B), Shape("380,700 376,672 388,660! 392,680 406,678 404,656! 420,670 418,696 404,710", B)),
            c, 6, 80);
        // Paints the left chest pocket again over the handle, which reaches down to 760, so only
        // the upper part of the tool shows. The place and the coat colour fit a coat that has
        // ChestPockets.
        Flap("352,726! 438,734! 436,772! 394,784 354,764!", Light(C("coat"), .15f), C("coat"));
    }

    /// <summary>A guitar on the back, painted first; its strap comes later, over the coat.</summary>
    private void Guitar()
    {
        var c = C("guitar");
        // The neck ends at 330,760, and the body, painted further down, begins only at x 540. The
        // figure painted over them hides the gap, so a change to either end must keep it behind
        // the torso.
        g.Part(Tube("330,760,13 226,500,12 172,366,11", B), Dark(c, .9f), 6, 60);
        g.Part(Shape("186,384! 148,398! 116,312 122,290 160,278 176,290!", B), Dark(c, .5f), 8, 60);
        // Three pegs for each side of the head. The third number is only there for the form that
        // Parse reads; the size is fixed in the loop.
        foreach (var p in Parse("124,372,6 112,344,6 104,316,6 184,352,6 178,324,6 172,300,6"))
        {
            var q = B(p.X, p.Y);
            g.Fill(Oval(q.X, q.Y, 8, 6), C("metal"));
        }

        g.Part(Shape("560,820 660,830 730,880 760,940 800,1000 836,1080 820,1170 740,1220 620,1200 540,1100", B), c, 26, 60, () =>
            Plane("560,820 660,830 712,880 736,940 770,1000 800,1080 786,1160 720,1200 600,1300 500,900", Light(c, .5f), 2, .2f));
    }

    /// <summary>The strap of the guitar with a home-made radio clipped to it.</summary>
    private void Radio()
    {
        var c = C("radio");
        var coat = C("coat");
        g.Onto(() => Band("380,590,13 452,740,13 590,930,13 860,1200,13", C("leather"), coat));
        // From here to Restore the radio has its own coordinates, with 0,0 at about the middle of
        // the box, so its shapes do not go through B. They are scaled by .92, tilted by 9 degrees
        // and then moved onto the strap, and Restore is needed to keep later clothes unaffected.
        var at = B(476, 800);
        g.Canvas.Save();
        g.Canvas.Translate(at.X, at.Y);
        g.Canvas.RotateDegrees(-9);
        g.Canvas.Scale(.92f);
        // The aerial comes before the box, which covers its foot.
        g.Fill(Tube("-62,-46,2.6 -74,-110,2.2 -80,-168,1.6"), Dark(C("metal"), .4f));
        var box = Shape("-78,-52! 76,-54! 80,50! -74,54!");
        g.Cast(box, 7, 11, Dark(coat, 1.2f));
        g.Part(box, c, 12, 80);
        Strokes("-62,-34,2.4 -6,-34,2.4;-62,-18,2.4 -6,-18,2.4;-62,-2,2.4 -6,-2,2.4;-62,14,2.4 -6,14,2.4;-62,30,2.4 -6,30,2.4",
            Dark(c, 1.3f), 1);
        g.Part(Oval(38, -16, 25, 25), C("dial"), 5, 30);
        g.Fill(Tube("38,-16,2.4 50,-30,1.4"), new(120, 40, 36));
        g.Part(Oval(22, 32, 9, 9), C("metal"), 3, 30);
        g.Part(Oval(54, 32, 9, 9), C("metal"), 3, 30);
        g.Canvas.Restore();
    }

    /// <summary>A rolled blanket carried behind the shoulders, painted first.</summary>
    private void Bedroll()
    {
        var c = C("blanket");
        // The roll runs from 250 to 780, wider than the shoulders at 302 to 716, so both ends stay
        // in view once the body covers its middle.
        g.Part(Tube("250,560,54 510,540,58 780,566,54", B), c, 26, 0, () =>
        {
            Folds("330,480,12 322,560,13 330,640,12;420,470,12 412,560,13 420,640,12;610,470,12 618,560,13 610,640,12;700,480,12 710,560,13 700,640,12", Dark(c, .75f), 2);
            Folds("230,590,6 510,572,7 800,596,6", Light(c, .9f), 2);
        });

        var p = B(232, 560);
        // The end of the roll is a disc with a spiral, drawn in picture units around one mapped
        // point. Invariant formatting writes a decimal point whatever the culture, as a decimal
        // comma would mix with the commas between the numbers.
        g.Part(Oval(p.X, p.Y, 34, 52), Dark(c, .25f), 8, 80, () =>
            Strokes(FormattableString.Invariant($"{p.X + 4},{p.Y},3 {p.X - 12},{p.Y - 18},4 {p.X + 10},{p.Y - 30},4 {p.X + 20},{p.Y + 10},4 {p.X - 6},{p.Y + 32},3"), Dark(c, 1.1f), 1.5f));
    }

    private void Towel()
    {
        var c = C("towel");
        // Hangs from the left shoulder and is laid on the waistcoat, whose colour is also used for
        // the two stripes, so the figure needs a "waistcoat" colour.
        Flap("366,584 400,572 424,600 420,720 428,850! 346,862! 344,720 342,620", c, C("waistcoat"), () =>
        {
            Folds("330,800,5 380,812,5 430,800,5;330,822,2.4 380,834,2.4 430,822,2.4", C("waistcoat"), 1);
            Folds("392,590,2 384,700,8 392,850,4", Dark(c, .6f), 4);
        });
    }

    private void Braces()
    {
        var c = C("braces");
        var shirt = C("shirt");
        // Both straps end at 1200, 10 units above the default hem of Top, and are laid on the
        // shirt.
        Band("404,590,13 384,800,13 400,1040,13 404,1200,13", c, shirt);
        Band("626,590,13 646,800,13 628,1040,13 622,1200,13", Dark(c, .3f), shirt);
    }

    private void Sash()
    {
        var c = C("sash");
        Flap("344,900 430,926 520,932 610,922 680,896 690,950 694,1010 600,1044 510,1050 410,1040 330,1010 334,950", c, C("shirt"), () =>
        {
            Plane("620,880 610,1060 760,1060 760,860", Dark(c, .85f), 7);
            Folds("340,950,2 430,976,9 540,972,1;340,1000,1 430,1014,6 560,1010,1;690,930,1 620,960,7 540,960,1", Dark(c, .8f), 4);
            Folds("346,926,1 430,950,7 520,952,1", Light(c, .9f), 4);
        });

        // The loose end starts at 1030, above the lower edge of the sash, and is painted after it,
        // so it seems to hang from the knot.
        Flap("396,1030! 440,1040! 452,1140 470,1270! 424,1290! 384,1270! 392,1140", Light(c, .06f), c, () =>
            Folds("420,1044,2 424,1150,8 430,1280,4", Dark(c, .75f), 4));
    }

    private void Satchel()
    {
        var c = C("leather");
        // Painted from back to front: the bag covers the end of the strap at 690,1090, the lid
        // covers the top of the bag, and the clasp lies across the lower edge of the lid at about
        // 1212.
        Band("396,592,12 420,740,12 560,930,12 690,1090,12", c, C("shirt"));
        Flap("640,1064! 790,1050! 812,1200 800,1290! 720,1310 640,1296! 630,1180", Dark(c, .2f), C("shirt"), () =>
            Plane("740,1040 750,1320 860,1320 860,1040", Dark(c, 1), 8));
        Flap("634,1056! 796,1040! 802,1150 770,1200 716,1212 660,1204 634,1160", c, c);
        Flap("700,1180! 732,1178! 734,1226! 702,1228!", C("metal"), c);
    }

    private void BackpackStraps()
    {
        var c = C("leather");
        var coat = C("coat");
        g.Onto(() =>
            {
                Band("384,590,17 394,740,18 362,860,17 290,960,16", c, coat);
                Band("644,590,17 646,740,18 668,860,17 740,960,16",
            Dark(c, .3f), coat);
            });
        // The chest strap crosses the opening of the coat, so it is laid on the shirt colour,
        // unlike the shoulder straps. The buckle comes last and covers its middle.
        Band("404,786,7 470,792,7 560,790,7 640,782,7", c, C("shirt"));
        Flap("492,774! 532,774! 532,810! 492,810!", C("metal"), C("shirt"));
    }
}
